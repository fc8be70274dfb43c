// The offer of two coin packs, its button, and the wheel that multiplies the bought one.
#pragma once

#include "DoleMessages.h"
#include "OfferWindow.h"
#include "client/luck/SlotsRotateController.h"
#include "client/ui/widgets/Countdown.h"
#include "client/ui/widgets/RollingNumber.h"

namespace Rivu {
// The offer for a player without coins: two packs, each with a wheel spin.
class DoleMain : public OfferWindow {
public:
	void OnStart() override;
	void OnOffer(Args) { ShowPacks(); }
	void OnBought(Args);
	void OnBtnBuyLeft();
	void OnBtnBuyRight();
	void OnTimeOver();

	// Asks whether to buy this pack, which comes with the wheel.
	static void Buy(const Text &prodId, int32_t price);

	// Clips `dole_left` and `dole_right` celebrate the bought pack.
	Ref<Animator> anim;
	Ref<Countdown> countdown;
	Ref<Label> buyTxtLeft, buyTxtRight, extraTxtLeft, extraTxtRight, extraLeft, extraRight, priceLeft, priceRight;
	Ref<Node> reelLeftRoot, reelRightRoot;

private:
	void ShowPacks();
	void ShowWheel();
};

// A wheel with twelve segments.
class DoleReel : public NS_SLOTS::SlotsRotateController {
public:
	void Reel(int index);
};

// The window with the wheel for the bought pack.
class DoleWin : public WindowBase {
public:
	void OnStart() override;
	void OnHide() override;
	void OnWin(Args);
	void OnReelStopped();
	void OnBtnGet() { Collect(); }
	void OnRewardSeen(Args);

	// Clip `dole_win_again` announces a second spin.
	Ref<Animator> anim;
	Ref<DoleReel> reel;
	// `effect1` shines at the end, `effect2` whenever the wheel stands.
	Ref<Node> reelRoot, btnGet, effect1, effect2;
	Ref<Label> gold, extra, countdown;
	Ref<RollingNumber> total;

private:
	void SendRequest();
	void ShowExtra();
	void TurnAgain();
	void ReelEnd();
	// Whether the wheel turns twice for this pack.
	bool HasSecondSpin() const { return win.index[1] >= 0; }
	void ShowGet();
	void Tick();
	void Collect();

	enum Phase { AWAITS_DRAW, FIRST_SPIN, SECOND_SPIN, WON, COLLECTED };

	Phase phase = AWAITS_DRAW;
	// The server's draw for the bought pack, from the first spin on.
	DoleLottery win;
	// Seconds until the prize is collected by itself.
	int secondsLeft = 10;
};

// Opens the offer for players who have run out of coins.
class DoleBtn : public Component {
public:
	void OnBtnDole();
};
}
