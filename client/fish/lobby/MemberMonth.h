// The month card, for coupons, and what it gives each day.
#pragma once

#include "ActivityUtils.h"
#include "OfferWindow.h"

namespace Rivu {
class MemberMonth : public OfferWindow {
public:
	void OnStart() override;
	void OnBuyGoldAddition(Args args);

	// What artifacts add to it.
	Ref<Node> artifactAddition;
	Ref<Lettering> btnText, textDes;
	Ref<Animator> ani;

protected:
	// Coins at once; coins and diamonds each day.
	void ShowAmounts(const Rewards &items) override;
};

class MemberMonthBtn : public PopupButton {
public:
	// To today's gift, if it waits.
	void OnBtn();
};
class MemberWeek : public WindowBase {};

class MemberMonthReward : public WindowBase {
public:
	void OnStart() override;
	void OnBtnReceive();

	Ref<Lettering> textDes;
};
}
