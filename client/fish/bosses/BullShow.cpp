#include "BullShow.h"

#include "Tween.h"
#include "View.h"

namespace Rivu {
void GameEffectFish1525::OnEventCatchBoss(Args args)
{
	if(!ReadCatch(args))
		return;

	--round;
	PlayLastHit();
	After(1.8f, [this] { _CarrierBallPanel(); });
	After(2, [this] { SwitchMusic(fightMusic); });

	After(3, [this] { PutOnStage(LoadPart("effect_prefab_niu", "modelGo"), 0.3f); });
	CountAhead({.seconds = {3.4f, 13}, .fraction = 0.35f});
	After(4, [this] { Shake({.seconds = 4.5f, .strength = 0.07f}); });
	After(9.5f, [this] {
		if(partOnStage)
			Tween::ShakePos(partOnStage, {.seconds = 3.5f, .strength = {125, 125}, .perSecond = 20});
	});
	After(11, [this] {
		_CaleExplodeFish();
		Shake({.seconds = 2.5f, .strength = 0.08f});
	});

	After(17, [this] { Cheer(); });
	EndLastRoundIn(21);
}

REFLECT(GameEffectFish1525, GameEffectBossBase) {}
}
