#pragma once

#include "client/slots/games/ReelGame.h"
#include "client/slots/reels/SlotsBounceController.h"

namespace NS_FORTUNE_DRUM {
using namespace NS_SLOTS;

// The reels of Dragon Drum with their rewards above them, and the drums that beat when a reel is full of wilds.
class VadudodAvuzNormalGame : public ReelGame {
public:
	void OnCreate() override;
	void OnFrame() override;
	void SetupResult() override;
	void StopWithoutResult() override;
	void SwitchGameType() override;
	Routine ShowAfterStop() override;
	void OnEvtBetPowerChanged();
	void OnEvtColumnResultOk();
	void OnEvtWinSpecialGame();
	void OnBtnChain();

	Ref<SlotsBounceController> rewards;
	// The chains over the rewards that only free games give.
	SharedList<Ref<Animator>> chains;
	// Shakes the machine.
	Ref<Animator> anim;
	// The drums on both sides.
	SharedList<Ref<Animator>> drums;
	// Shown while the drums roll, until the reels have stopped.
	Ref<Node> Go_drummode;
	// Flies from a drum to the reward.
	Ref<Node> sparkTrail;

private:
	void OnStopSpin() override;
	void OnColumnBounce(int column) override;
	enum Refreshed { ALL, NEXT };
	// Refreshes all rewards, or only those that drop next.
	void RefreshRewardSymbols(Refreshed which);
	void OnBounceFinish();
	void StartDrumRoll();
	void StopOnResult();
	Routine KnockIntoPlace(int column, int knocks);
	enum RewardKind { COINS, OTHER_GAMES };
	// Shows the rewards of this kind that full reels have won.
	Routine BeatDrums(RewardKind kind);
	// Celebrates the reels that have won another game.
	Routine PlayBonusEffectWinSpecialGame();
	void FlyParticle(int column);
	void PlayDrums(const Text &state);
	// The drums and wilds of a reel tremble, wherever the knocks have moved them.
	void ShowBonusSymbolEffectInBounce(int column);

	// The rewards that only free games give can be won.
	bool isUnchained = false;
};
}
