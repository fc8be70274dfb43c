/*
 * Plans a caught chest's whole show from the catch on, as delayed steps in place of the base's
 * rounds. The fish shakes and comes forward, the opened picture takes the stage, and the big win
 * follows before the node goes.
 */
#include "ChestShow.h"

#include "client/View.h"

namespace Rivu {
void GameEffectFish1801::OnEventCatchBoss(const BossCaught &caught)
{
	constexpr float NAME_AT_SECONDS = 0.2f;
	constexpr float COUNT_SECONDS = 1.8f;
	constexpr float OPENED_AT_SECONDS = 1.3f;
	constexpr float BIG_WIN_AT_SECONDS = 3.4f;
	constexpr float END_AT_SECONDS = 6;
	// It is as large and stands where it opens.
	constexpr Vec2 STAGE_PLACE{0, 67};
	constexpr float STAGE_SCALE = 1.09f;
	if(!BeginIfCaught(caught))
		return;

	if(IsInBubble()) {
		PlayLastHit();
	}
	else {
		BossShake();
		PlayBossSound("_shout");
		ShowLand();
	}

	music.End();
	CountAhead({.seconds = COUNT_SECONDS, .fraction = 1});
	After(NAME_AT_SECONDS, [=, this] {
		ShowLand();
		_CarrierBallPanel();
		if(caughtFish && !IsInBubble())
			RunAction(caughtFish->node, BringForward(0.8f, STAGE_PLACE, STAGE_SCALE));
	});
	After(OPENED_AT_SECONDS, [this] { PutOnStage(GrowOnTablet(LoadStagePart("chest_1801", 3.5f))); });

	ExpectBigWinIn(BIG_WIN_AT_SECONDS);
	After(BIG_WIN_AT_SECONDS, [this] {
		BigWin(carrierBallPanel);
		// Ends the SHOWS phase here, so OnDisable reports no second end when the node goes at 6
		// seconds.
		AnnounceEnd();
	});
	After(END_AT_SECONDS, [this] { Destroy(node); });
}

REFLECT(GameEffectFish1801, GameEffectBossBase) {}
}
