// The windows of the piggy bank: the player buys the saved coins for coupons, then breaks the bank.
#pragma once

#include "client/slots/messages/Slots.h"
#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
class SlotsPiggyBankPanelBase : public WindowBase {
public:
	void OnStart() override;
	void OnContent();
	void OnEvtBought();
	void OnBtnBuy();
	static void Buy();
	void OnRulePanelOpen();

	Ref<Label> price, coinNum;
	// `full` marks a full bank; `breakPanel` shows how it breaks.
	Ref<Node> btnBuy, full, breakPanel;
	// The tag of the first purchase, which is cheaper.
	Ref<Node> firstTag;
	// The usual price, beside the cheaper one.
	Ref<Node> oldPrice;
	Ref<Label> oldPriceTMP;
	Ref<Animator> breakAnimator;

protected:
	virtual void Init();
	static void RequestContent();
	void Break(const Text &sound);

	// The player breaks the bank after the purchase.
	enum { OFFERED, BOUGHT, BROKEN } stage = OFFERED;
};

// The pig breaks under a hammer, and the window closes by itself.
class SlotsPiggyBankPigPanel : public SlotsPiggyBankPanelBase {
public:
	void BreakPanelClick();
	void CountDown();

	Ref<Label> breakCoinNum, timeCountDown;

protected:
	void Init() override;

private:
	int countTime = 5;
};

// The cat needs only a tap. Its coins appear in a normal reward window when this one has closed.
class SlotsPiggyBankCatPanel : public SlotsPiggyBankPanelBase {
public:
	void GuideClick();
};
}
