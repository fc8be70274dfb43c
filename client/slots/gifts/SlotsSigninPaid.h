// The golden dice, which are sold, and the last offer to players who did not complete the purchase.
#pragma once

#include "SlotsSigninThrow.h"

namespace NS_SLOTS {
// Another throw for coupons. A throw that was bought stays available, also on the next day.
class SlotsSigninPaid : public SlotsSigninThrow {
public:
	void OnStart() override;
	void OnEvtGetPaidInfo();
	void OnEvtChargeSuccess(const Text &productId);
	void OnEvtGetPaidLotteryReward();
	// Without a throw left, the window shows the offer and its price again.
	void OnRefused() override;
	void OnBtnCharge();

	Ref<CountUpLabel> fnt_jackpot;
	Ref<Label> text_unit, text_price;
	Ref<Node> not_purchased, purchased;
	Ref<CountUpLabel> fnt_text_unit_chip, fnt_text_total_chip;

protected:
	void OnHide() override;
	void OnShake() override;
	const SigninReward &Reward() const override { return SlotsSigninModel::paidReward(); }

private:
	// The offer, or the throw that was bought.
	enum Page { OFFER, THROW };
	void ShowPage(Page page);

	Page shownPage = OFFER;
	bool hasPressedBuy = false;
};

// A last offer to players who did not complete the purchase.
class SlotsSigninBack : public WindowBase {
public:
	void OnStart() override;
	// Returns to the golden dice.
	void OnBtnStart();
	void OnBtnClose();

	Ref<Label> fnt_max_reward;
};
}
