#include "ChestShow.h"

#include "GameEffect.h"
#include "View.h"

namespace Rivu {
void GameEffectFish1801::OnEventCatchBoss(Args args)
{
	if(!ReadCatch(args))
		return;

	BossShake();
	PlayBossSound("_shout");

	// The coins burst out of the lid.
	constexpr Vec2 LID_POINT{0, 80};
	if(fishView && GameEffect::inst)
		GameEffect::inst->GoldBigExplode(fishView, 1, 0.35f * ScaleForSeat(), seatId, (LID_POINT - fishPos) * node->localScale.x);

	EndMusic();
	After(0.2f, [this] { _CarrierBallPanel(); });
	After(0.9f, [this] { CountTo(gain, 0.8f); });
	After(0.2f, [this] {
		if(caughtFish)
			RunAction(caughtFish->node, MoveToStage(0.8f));
	});
	After(1.3f, [this] { PutOnStage(LoadPart("chest_1801", "chest", {}, 3.5f)); });

	constexpr float BIG_WIN_SECONDS = 3.4f;
	BigWinIn(BIG_WIN_SECONDS);
	After(BIG_WIN_SECONDS, [this] {
		BigWin(carrierBallPanel);
		AnnounceEnd();
	});
	After(6, [this] { Destroy(node); });
}

REFLECT(GameEffectFish1801, GameEffectBossBase) {}
}
