// The offer of two coin packs, and its button. DoleWin has the wheel that multiplies the bought one.
#pragma once

#include "OfferWindow.h"
#include "client/ui/widgets/Countdown.h"

namespace Rivu {
// The offer for a player without coins: two packs, each with a wheel spin.
class DoleMain : public OfferWindow {
public:
	void OnStart() override;
	void ShowPacks();
	void OnBought();
	void OnBtnBuyLeft();
	void OnBtnBuyRight();
	void OnTimeOver();

	// Asks whether to buy this pack, which comes with the wheel.
	static void Buy(const Text &prodId, int price);

	// Clips `dole_left` and `dole_right` celebrate the bought pack.
	Ref<Animator> anim;
	Ref<Countdown> countdown;
	Ref<Label> buyTxtLeft, buyTxtRight, extraTxtLeft, extraTxtRight, extraLeft, extraRight, priceLeft, priceRight;
	Ref<Node> reelLeftRoot, reelRightRoot;

private:
	void ShowWheel();
};

// Opens the offer for players who have run out of coins.
class DoleBtn : public Component {
public:
	void OnBtnDole();
};
}
