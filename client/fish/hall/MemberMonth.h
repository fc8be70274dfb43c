// The month card, for coupons, and what it gives each day.
#pragma once

#include "WindowBase.h"

namespace Rivu {
class MemberMonth : public WindowBase {
public:
	void OnStart() override;
	void OnBtnBuy();
	void OnNobleGiftBuy(Args) { CloseWindow(); }
	void OnBuyGoldAddition(Args args);

	// What artifacts add to it.
	Ref<Node> artifactAddition;
	Ref<Lettering> btnText, textDes;
	Ref<Animator> ani;
};

class MemberMonthReward : public WindowBase {
public:
	void OnStart() override;
	void OnBtnReceive();

	Ref<Lettering> textDes;
};
}
