// Two packs of coins, and the wheel that makes the one that was bought more.
#pragma once

#include "Countdown.h"
#include "GiftMessages.h"
#include "OfferWindow.h"
#include "RollingNumber.h"
#include "SlotsRotateController.h"

namespace Rivu {
// Two packs of coins for who has run out, each with a turn at a wheel.
class DoleMain : public OfferWindow {
public:
	void OnStart() override;
	void OnOffer(Args);
	void OnBought(Args);
	void OnBtnBuyLeft();
	void OnBtnBuyRight();
	void OnOver();

	// `dole_left` and `dole_right` cheer for the pack that was bought.
	Ref<Animator> anim;
	Ref<Countdown> countdown;
	Ref<Label> buyTxtLeft, buyTxtRight, extraTxtLeft, extraTxtRight, extraLeft, extraRight, priceLeft, priceRight;
	Ref<Node> reelLeftRoot, reelRightRoot;

private:
	void Draw();
};

// Has twelve places.
class DoleReel : public NS_SLOTS::SlotsRotateController {
public:
	void Reel(int index);
};

class DoleWin : public WindowBase {
public:
	void OnStart() override;
	void OnDestroy() override;
	void OnWin(Args);
	void OnReelStands();
	void OnBtnGet();
	void OnRewardSeen(Args);

	// `dole_win_again` tells that it turns once more.
	Ref<Animator> anim;
	Ref<DoleReel> reel;
	Ref<Node> reelRoot, btnGet, effect1, effect2;
	Ref<Label> gold, extra, countdown;
	Ref<RollingNumber> total;

private:
	void Ask();
	void ShowExtra();
	void TurnAgain();
	void ReelEnd();
	void ShowGet();
	void Tick();

	// What it turns for; who has asked twice is told later that nothing is left.
	std::optional<DoleLottery> win;
	int turns = 0, left = 10;
	bool isTaken = false;
};
}
