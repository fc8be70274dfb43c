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

void GameEffectFish1526::PlayEffect()
{
	constexpr float SECONDS_TO_DANCE = 3;
	After(SECONDS_TO_DANCE, [this] {
		PlayBlackMask();
		PutOnStage(LoadPart("ali_jineng", "modelGo"));
		PlayBossSound("_bonus");
	});
	for(float moment : {explodeTime1, explodeTime2, explodeTime3, explodeTime4})
		After(SECONDS_TO_DANCE + moment, [this] { PlayFakeCoinEffect(); });
	After(12.25f, [this] { LoadBurst("ali_quntibaozha", 6); });
	After(1.8f, [this] { _CarrierBallPanel(); });
	CountAhead({.seconds = {SECONDS_TO_DANCE + 0.4f, SECONDS_TO_DANCE + explodeTime5 + 2}, .fraction = 0.45f});
	After(SECONDS_TO_DANCE + explodeTime5, [this] { _CaleExplodeFish(); });
	EndWithGold(SECONDS_TO_DANCE + explodeTime5, 21);
}

void GameEffectFish1526::DealMusic()
{
	PlayBossSound("_bonus");
	After(2, [this] { SwitchMusic(fightMusic); });
}

void GameEffectFish1526::PlayFakeCoinEffect()
{
	GameEffectFakeCoin::PlayFishPos(seatId, {.radius = 6, .interval = 2});
	Shake({.seconds = 0.7f, .strength = 0.06f});
}

REFLECT(GameEffectFish1526, GameEffectBossBaseXiYou) {}
}
