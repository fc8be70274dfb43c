#pragma once

#include "WeaponShow.h"

namespace Rivu {
class CountUpLabel;

// A golden hand comes down on the table, up to five times, each time harder; a panel counts up what it brings.
class GameEffectRuLaiShenZhang : public WeaponShow {
public:
	void Init(const WeaponFish &caught, int strikes, const HeldWin &win);
	void OnEventRuLaiShenZhangFire(const PalmBurst &burst);
	// The win is certain, so the show plays to its end.
	void OnPlayerLeave(const PlayerLeft &) override {}

private:
	// A fish that a strike has caught, and when it dies.
	struct Death {
		float atSeconds;
		int fishId;
		int64_t coins;
	};

	// Waits until the middle of the table is free.
	Routine Play(int palmFishId);
	Obj<GAction> StrikeChest(float side);
	Routine PlayStrikes();
	Routine PlayHeavyStrikes();
	Routine Celebrate();
	Routine CountStrike(int strike);
	Routine CatchFishes(std::vector<Death> deaths, int weaponId);
	Ref<Node> LoadPart(const Text &name, std::optional<float> seconds = {});
	void InitTitlePanel();
	void MoveChests(const char *state);
	// Plays the effects and the hand's animation.
	void PlayStrike(const std::vector<const char *> &marks, const char *state);
	void BringSumForward();
	void Charge();
	void ReportBurst();
	void EndEffect();
	void SendPanelToSeat();

	// The number of strikes.
	int round = 1;
	Ref<Node> hand;
	// The land where it strikes, at dusk, and the chests there, until the great sum comes.
	Ref<Node> night, chests;
	// The sum on the panel.
	Ref<CountUpLabel> gainText;
	// Lies behind the sum while it counts.
	Ref<Node> gainTextMask;
};
}
