#pragma once

#include "ActivityGrowthBigGift.h"
#include "client/store/offers/OfferWindow.h"
#include "client/ui/docks/ActivityUtils.h"
#include "client/ui/tips/ActivityTips.h"

namespace Rivu {
// A step of the growth fund: the free reward for that cannon, and the fund's extra reward.
class GrowthBigGiftItem : public Component {
public:
	void SetData(const GrowthStep &step);
	void OnBtnUp();
	void OnBtnFund();
	void OnBtnBuyFund();

	Ref<Label> multiple, countUp, countFund;
	Ref<Node> finished, btnUp, btnFund, checkUp, checkFund, cellUp, cellFund, btnBuyFund;
	Ref<Image> iconUp, iconFund;
	Ref<ActivityTipsPointer> pointerUp, pointerFund;

private:
	// The widgets of one of the two rewards.
	struct Cell {
		Ref<Node> button, check, root;
		Ref<Label> count;
		Ref<Image> icon;
		Ref<ActivityTipsPointer> pointer;
	};

	static void Show(const Cell &cell, const GrowUpItemData &data);

	int weaponId = 0;
};

// The fund's page in the activities window.
class GrowthBigGift : public Component {
public:
	void OnStart() override;
	void OnEvtUpdate() { ShowSteps(); }
	void OnBtnBuy();
	void OnBtnGetAll();
	void OnBtnLeft() { ScrollTo(0); }
	void OnBtnRight() { ScrollTo(1); }
	void OnScroll(Vec2 position);

	Ref<Node> btnBuy, btnGetAll;
	// Covers the fund's rewards until it is bought.
	Ref<Node> lockFund;
	// Arrows towards hidden rewards.
	Ref<Node> btnLeft, btnRight;
	Ref<ScrollView> scrollView;
	Ref<LongList> content;

private:
	void ShowSteps();
	// The first step with a reward in that state, from 0 on.
	static std::optional<int> FirstStepIn(GrowUpItemData::State state);
	void Show(int i, Ref<Node> row);
	void ScrollToNext();
	// 0 is the left end, 1 the right one.
	void ScrollTo(float fraction);

	bool hasScrolled = false;
};

// The fund's purchase window. A press on a picture shows its description.
class GrowthBigGiftBuy : public OfferWindow {
public:
	void OnEnable() override;

	Ref<Node> btnBuy;
};

// A reward in the fund's purchase window, with its description.
class GrowthBigGiftBuyIcon : public ActivityTipsPointer {
public:
	void OnStart() override;
};

// The button that leads to the fund's page.
class GrowthBigGiftBtn : public Component {
public:
	void OnBtnGrowthBigGift();
};
}
