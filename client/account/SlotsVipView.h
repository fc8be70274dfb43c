#pragma once

#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
// The benefits of each VIP level, and the player's progress: for the store of both games and the slots hall. The fish lobby has
// VipView.
class SlotsVipView : public WindowBase {
public:
	void OnStart() override;
	void OnBtnTopUp();
	void OnBtnClose() { CloseWindow(); }

	Ref<ScrollView> scrollRect;
	Ref<Node> vipProgress, vipHighest;
	Ref<Slider> progress;
	Ref<LabelBase> textVipExp, needPoints, vipCurText, toVipText;
};

// The card of a VIP level: the cannon in front, the other benefits on the back.
class SlotsVipCell : public Component {
public:
	void SetItemData(int level);
	void OnBtnItem();
	void OnBtnBack() { ShowDetail(false); }

	Ref<Image> gunIcon, largeIcon;
	Ref<LabelBase> gunName, largeName, vipName, heading, textDescs;
	Ref<Node> vipGun, gunDetail, tip;
	// The pictures before the first benefits.
	SharedList<Ref<Node>> signs;

private:
	void ShowBenefits(int level);
	void ShowDetail(bool isShown);
	// The face with the benefits is wider.
	void ScrollIntoView();
};
}
