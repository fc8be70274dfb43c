#pragma once

#include "client/store/MedalStore.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// An item that is sold for medals.
class MedalShopItem : public Component {
public:
	void SetItemData(const MedalStore::Item &newItem);
	void OnBtnItem();
	void OnExchanged(const Text &itemId);

	Ref<Label> textName, medalNum, textCount;
	Ref<Image> icon;

private:
	void SendOrder();

	MedalStore::Item item;
};

// Medals are won in play, and exchanged here.
class MedalShop : public WindowBase {
public:
	// For the lobby's buttons.
	static void Open();
	void OnStart() override;
	void OnEvtMedalDataChange() { InitScrollView(); }
	// Whether the player has bought this item since the shop was opened, and need not be asked again.
	bool IsConfirmed(const Text &itemId) const { return confirmedIds.contains(itemId); }
	void Order(const Text &itemId);

	Ref<LongList> content;

private:
	void InitScrollView();
	void ShowItem(int i, Ref<Node> row) { row->Get<MedalShopItem>()->SetItemData(MedalStore::medalShopItems()[i]); }

	std::set<Text> confirmedIds;
};
}
