// The window of the growing gift: packs for coupons, each with coins at once and more with every better cannon.
#pragma once

#include "GrowthGiftData.h"
#include "client/ui/docks/PopupButton.h"
#include "client/ui/tips/ActivityTips.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// The reward for reaching a cannon multiple.
class GrowthGiftLevel : public Component {
public:
	void SetData(const GrowthGiftInfo::Pack &pack, const GrowthGiftInfo::Level &level);
	void OnBtnGet();

	Ref<Label> reachText;
	Ref<Node> btnGet, received, later;
	SharedList<Ref<Node>> items;
	SharedList<Ref<Image>> icons;
	SharedList<Ref<Label>> counts;

private:
	void SetItem(const MsgGiftItem &item, int cell);

	int packageId = 0, levelId = 0;
	bool packageBought = false;
};

// The button that opens the window.
class GrowthGiftBtn : public PopupButton {
public:
	void OnBtnGrowthGift();
};

// The window, with a tab for each pack.
class GrowthGift : public WindowBase {
public:
	void OnStart() override;
	void OnEventGrowthGiftInfo();
	void SelectPackage(int index);
	void OnBtnGet();
	void OnBtnBuy();

	Ref<Node> tab, btnBuy, btnGet, received;
	Ref<Label> gold, price, titleReward;
	Ref<LongList> levelRoot;

private:
	const GrowthGiftInfo::Pack *SelectedPack() const;
	void ShowTabs();
	void ShowLevel(int i, Ref<Node> row);

	std::vector<Ref<Node>> toggleList;
	int selectIndex = 0;
};
}
