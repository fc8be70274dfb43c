// The month card, sold for coupons, and its daily gift.
#pragma once

#include "client/store/offers/OfferWindow.h"
#include "client/ui/docks/PopupButton.h"

namespace Rivu {
// The offer of the month card.
class MemberMonth : public OfferWindow {
public:
	void OnStart() override;
	void OnCoinBonusPaid(int ratio);

	// The relics' bonus on the purchase.
	Ref<Node> artifactAddition;
	Ref<LabelBase> btnText, textDes;
	Ref<Animator> ani;

protected:
	// The coins paid at once, and the coins and diamonds per day.
	void ShowAmounts(const Rewards &items) override;
};

// The month card's button.
class MemberMonthBtn : public PopupButton {
public:
	// Today's gift if it is due, else the offer.
	void OnBtn();
};

// The week card, a window that releases may bring.
class MemberWeek : public WindowBase {};

// The window with today's gift.
class MemberMonthReward : public WindowBase {
public:
	void OnStart() override;
	void OnBtnReceive();

	Ref<LabelBase> textDes;
};
}
