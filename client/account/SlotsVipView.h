#pragma once

#include "WindowBase.h"

namespace NS_SLOTS {
using namespace Rivu;

// What each VIP level brings, and how far the next one is: for the store of both games and the slots hall. The fish lobby has
// VipView.
class SlotsVipView : public WindowBase {
public:
	void OnStart() override;
	void OnBtnTopUp();
	void OnBtnClose() { CloseWindow(); }

	static std::vector<Text> Benefits(int32_t level);

	Ref<ScrollView> scrollRect;
	Ref<Node> vipProgress, vipHighest;
	Ref<Slider> progress;
	Ref<Lettering> textVipExp, needPoints, vipCurText, toVipText;
};

// On a text: what his level brings beside its cannon, or one that lies so far ahead.
class VipBenefits : public Component {
public:
	void OnStart() override;

	int32_t ahead = 0;
};

// A level: its cannon, and on the back of the card what else it brings.
class SlotsVipCell : public Component {
public:
	void SetItemData(int32_t level);
	void OnBtnItem() { Turn(true); }
	void OnBtnBack() { Turn(false); }

	Ref<Image> gunIcon;
	Ref<Lettering> gunName, vipName, textDescs;
	Ref<Node> vipGun, gunDetail, tip;
	int32_t vipId = 0;

private:
	void Turn(bool toBack);
};
}
