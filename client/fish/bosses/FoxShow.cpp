#include "FoxShow.h"

#include "GameEffectFakeCoin.h"
#include "View.h"

namespace Rivu {
void GameEffectFish1526::OnEventCatchBoss(Args args)
{
	if(!ReadCatch(args))
		return;
	--round;
	maxRound = 0;
	PlayLastHit();
	PlayEffect();
	DealMusic();
}

void GameEffectFish1526::DealMusic()
{
	PlayBossSound("_bonus");
	After(2, [this] { SwitchMusic(fightMusic); });
}

void GameEffectFish1526::PlayEffect()
{
	constexpr float DANCE_BEGINS = 3;
	After(DANCE_BEGINS, [this] {
		PlayBlackMask();
		PutOnStage(LoadPart("ali_jineng", "modelGo"));
		PlayBossSound("_bonus");
	});
	for(float moment : {explodeTime1, explodeTime2, explodeTime3, explodeTime4})
		After(DANCE_BEGINS + moment, [this] { PlayFakeCoinEffect(); });
	After(12.25f, [this] { LoadBurst("ali_quntibaozha", 6); });
	After(1.8f, [this] { _CarrierBallPanel(); });
	CountAhead({.fromSecond = DANCE_BEGINS + 0.4f, .toSecond = DANCE_BEGINS + explodeTime5 + 2, .part = 0.45f});
	After(DANCE_BEGINS + explodeTime5, [this] { _CaleExplodeFish(); });
	EndWithGold(DANCE_BEGINS + explodeTime5, 21);
}

void GameEffectFish1526::PlayFakeCoinEffect()
{
	GameEffectFakeCoin::PlayFishPos(seatId, {.radius = 6, .interval = 2});
	Shake({.seconds = 0.7f, .strength = 0.06f});
}

REFLECT(GameEffectFish1526, GameEffectBossBaseXiYou) {}
}
