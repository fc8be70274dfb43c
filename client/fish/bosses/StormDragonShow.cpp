#include "StormDragonShow.h"

#include "View.h"

namespace Rivu {
void GameEffectFish1508::_ModelEffect()
{
	PlayRound("effect_prefab_hl", 1.6f, 1.6f + explodeFishDieDelayTime);
	After(0.7f, [this] { _ExplodeEffect01(); });
	OnModelEffectFinish();
	PlayBossSound("_bonus");
}

void GameEffectFish1508::_ModelEffectFinal()
{
	PlayRound("effect_prefab_hl01", 0.6f, 0.6f + explodeFishDieDelayTime);
	OnModelEffectFinish();
	PlayBossSound("_bonus_last");
}

void GameEffectFish1508::_ExplodeEffect01()
{
	if(Burst(explodePrefab))
		SwingTable({{1.4f, 1.4f, 0.05f}, {1, 1, 0.6f}});
}

void GameEffectFish1508::CameraEffect() { SwingTable({{1.4f, 1.4f, 0}, {1, 1, 2}}); }

void GameEffectFish1508::OnModelEffectFinish()
{
	const float seconds = RoundLength(roundCounter);
	if(roundCounter < round - 1)
		After(seconds, [this] { _ModelEffect(); });
	else if(roundCounter < round)
		After(seconds, [this] { _ModelEffectFinal(); });
	else
		EndWithGold(explodeTime, seconds);
	AwakeAfter(0);
}

REFLECT(GameEffectFish1508, GameEffectBossBase) {}
}
