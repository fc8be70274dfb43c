// The windows of the piggy bank: what is saved is bought for coupons, then the player breaks it.
#pragma once

#include "Slots.h"
#include "WindowBase.h"

namespace NS_SLOTS {
class SlotsPiggyBankPanelBase : public WindowBase {
public:
	void OnStart() override;
	void OnInfo(Args);
	void OnEvtBought(Args);
	void OnBtnBuy();
	static void Buy();
	void OnRulePanelOpen();

	Ref<Label> price, oldPriceTMP, coinNum;
	// For the first time it is cheaper.
	Ref<Node> btnBuy, oldPrice, firstTag, full, breakPanel;
	Ref<Animator> breakAnimator;

protected:
	virtual void Init();
	void Break(const Text &sound);

	bool purchased = false;
};

// The pig breaks under a hammer, and the window closes by itself.
class SlotsPiggyBankPigPanel : public SlotsPiggyBankPanelBase {
public:
	void BreakPanelClick();
	void Count();

	Ref<Label> breakCoinNum, timeCountDown;

protected:
	void Init() override;

private:
	int32_t countTime = 5;
};

// The cat is only tapped, and its coins are shown like any reward.
class SlotsPiggyBankCatPanel : public SlotsPiggyBankPanelBase {
public:
	void GuideClick();
	void ShowCoins();
};
}
