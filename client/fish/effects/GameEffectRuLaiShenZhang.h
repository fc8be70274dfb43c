#pragma once

#include "GameEffectFakeCoin.h"
#include "WeaponShow.h"

namespace Rivu {
class RollingNumber;

// A golden hand comes down on the table, up to five times, each time harder; a panel counts up what it brings.
class GameEffectRuLaiShenZhang : public WeaponShow {
public:
	void Init(const WeaponFish &caught, int strikes, const HeldPayout &payout);
	void OnEventRuLaiShenZhangFire(Args args);
	// The payout is certain, so the show plays to its end.
	void OnPlayerLeave(Args) override {}

private:
	// Waits until the middle of the table is free.
	Routine Play();
	Routine PlayStrikes();
	Routine PlayHeavyStrikes();
	Routine Celebrate();
	Routine CountUp();
	Routine HideHand(List<int> fishIds, List<int64_t> gold, int weaponId);
	Ref<Node> LoadPart(const Text &name, float seconds = 0);
	void InitTitlePanel();
	// Plays the effects and the hand's animation, and shakes coins out of the fish in that square, if there is one.
	void PlayStrike(const std::vector<const char *> &marks, const char *state, GameEffectFakeCoin::Square shaken = {});
	void BringSumForward();
	void Charge();
	void ReportBurst();
	void EndEffect();
	void SendPanelToSeat();

	// The number of strikes.
	int round = 1;
	Ref<FishNode> fish;
	Ref<Node> hand;
	// The sum on the panel.
	Ref<RollingNumber> gainText;
	// Lies behind the sum while it counts.
	Ref<Node> gainTextMask;
};
}
