#pragma once

#include "client/ui/docks/PopupButton.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// A VIP level's card with its own cannon.
class VipCell : public Component {
public:
	void SetItemData(int level);
	void OnBtnItem();

	Ref<Label> vipName, gunName;
	Ref<Image> gunIcon;
	// The player's own level.
	Ref<Node> own;

private:
	// The VIP level.
	int idx = 0;
};

// The VIP window: progress to the next level, and the benefits of each level.
class VipView : public WindowBase {
public:
	void OnStart() override;
	void ShowProgress();
	void OnClickVipItem(int level);
	void OnBtnAdd() { ShowLevel(vipId + 1); }
	void OnBtnSub() { ShowLevel(vipId - 1); }
	void OnBtnBack() { ShowCards(); }
	void OnBtnShop();

	Ref<ScrollView> scrollView;
	Ref<Slider> slideVip;
	Ref<Label> textCurVip, textNextVip, textMoreCharge, textVipExp, vipName, gunName;
	Ref<Node> vipInfo, textHigh, vipDetail, btnLeft, btnRight;
	Ref<Image> gunIcon;
	// The benefits, one per row.
	SharedList<Ref<Label>> textDes;

private:
	// Returns from a level's benefits to the cards of all levels.
	void ShowCards();
	void ShowLevel(int level);
	void ScrollToOwnLevel();

	// The level whose benefits are shown.
	int vipId = 1;
};

// The button that opens the window.
class VipBtn : public PopupButton {};
}
