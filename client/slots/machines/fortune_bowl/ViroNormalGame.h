// The reels of Fortune Bowl, below the treasure bowl. Every wild throws ingots into it, until it bursts.
#pragma once

#include "client/slots/games/ReelGame.h"

namespace NS_SLOTS {
class ViroNormalSymbol : public ReelSymbol {};

// Covers the jackpots that only higher bets can win.
class ViroJackpots : public Component {
public:
	void OnStart() override { CoverJackpots(); }
	void CoverJackpots();

	Ref<Node> miniMask, minorMask, majorMask, grandMask;
};

// The reels and the bowl above them.
class ViroNormalGame : public ReelGame {
public:
	// Ingots (yuan bao) fly from the wilds into the bowl.
	void PlayFlyYuanBaoAnim();
	void OnEventShowWinScatterAnim() { CelebrateSymbols(Model().ScatterCode(), "EFFECT_SCATTER_REWARD"); }
	void OnEventTriggerFortuneGame() { Run(&ViroNormalGame::EnterFortuneGame); }

	// The bowl. It hops in the states "1tiao" and "2tiao", and bursts in "3luoxia".
	Ref<Animator> jbp_anim;
	Ref<Node> ingot;

private:
	Routine GenerateYuanBao();
	Routine EnterFortuneGame();

	// When the last ingot arrives, in game time.
	double lastIngotTime = 0;
};
}
