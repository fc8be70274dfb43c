// The reels with their rewards above them, and the drums that beat when a reel is full of wilds.
#pragma once

#include "ReelGame.h"
#include "SlotsBounceController.h"

namespace NS_FORTUNE_DRUM {
using namespace NS_SLOTS;

class VadudodAvuzNormalGame : public ReelGame {
public:
	void OnCreate() override;
	void OnFrame() override;
	void SetupResult() override;
	void StopWithoutResult() override;
	void SwitchGameType() override;
	float ShowAfterStop() override;
	void OnEvtBetPowerChanged(Args);
	void OnEvtColumnResultOk(Args);
	void OnEvtWinSpecialGame(Args);
	void OnBtnChain();

	Ref<SlotsBounceController> rewards;
	// The chains over the rewards that only free games give.
	List<Ref<Animator>> chains;
	// Shakes the machine.
	Ref<Animator> anim;
	// The drums on both sides.
	List<Ref<Animator>> drums;
	// Shown while the drums roll.
	Ref<Node> Go_drummode;
	// Flies from a drum to the reward.
	Ref<Node> sparkTrail;

private:
	void OnStopSpin(Args args) override;
	void OnColumnBounce(int column) override;
	enum Refreshed { ALL, NEXT };
	// Refreshes all rewards, or only those that drop next.
	void RefreshRewardSymbols(Refreshed which);
	void OnBounceFinish();
	void StartDrumRoll();
	void StopOnResult();
	Routine PlayDrumEffect();
	Routine KnockIntoPlace(int column, int knocks);
	// Shows the rewards of full reels: coins, or those that lead to another game.
	Routine BeatDrums(bool isSpecial);
	// Waits for so many seconds, or for STOP.
	Wait WaitUnlessHurrying(float seconds) const;
	Routine PlayBonusEffectWinSpecialGame();
	void FlyParticle(int column) const;
	void PlayDrums(const Text &state);
	// The drums and wilds of a reel tremble, wherever the knocks have moved them.
	void ShowBonusSymbolEffectInBounce(int column);

	bool isHurrying = false;
};
}
