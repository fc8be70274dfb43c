// The bag: a grid of the player's items, and the selected one with its actions.
#pragma once

#include "client/models/Bag.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// An item in the grid.
class BagItem : public Component {
public:
	void SetItemData(const BagItemInfo &item, bool isChosen);
	void OnBtnItem();

	Ref<Image> icon;
	Ref<Node> selectLight, buy_tip;
	Ref<LabelBase> num;
	int itemId = 0;
};

// The bag's window. UserBagActions.cpp has what the buttons beside an item do.
class UserBag : public WindowBase {
public:
	void OnStart() override;
	void OnBagItemChange() { ShowItems(); }
	void ClickBagItem(int itemId) { Select(itemId); }
	void OnBagItemBuy(int itemId);
	void OnBtnLeft() { PressButton(0); }
	void OnBtnRight() { PressButton(1); }
	void OnBtnClick(const Text &action);

	Ref<LongList> items;
	Ref<Node> detail;
	Ref<LabelBase> itemName, itemDes, itemNum;
	Ref<Image> itemIcon;
	Ref<Button> btnLeft, btnRight;
	Ref<LabelBase> labBtnLeft, labBtnRight;

private:
	// The key of what most buttons say.
	static constexpr const char *USE_LABEL = "string_shiyong";

	// What a button says and does. The table of items names the actions of each item.
	struct BagAction {
		std::vector<Text> names;
		const char *label = USE_LABEL;
		bool isGreen = false;
		void (*run)(UserBag &bag, const Text &name);
	};

	// Null for an action that this version does not know.
	static const BagAction *FindAction(const Text &name);

	void ShowItems();
	void ShowItem(int i, Ref<Node> row);
	void Select(int itemId);
	// A button for each of the item's first two actions.
	void ShowActions();
	void PressButton(int index);
	// Most actions first open a window or ask.
	void Buy();
	void Sell();
	void Give();
	void Combine();
	void SendCombine();
	void Resolve();
	void SendResolve();
	void Exchange();
	void SendExchange();
	void UsePhoneCard();
	// Opens the window in which the item is used.
	void LeaveFor(const char *bundle, const char *window);
	void LeaveForActivity(const Text &tab);

	int curSelectItemId = 0;
};
}
