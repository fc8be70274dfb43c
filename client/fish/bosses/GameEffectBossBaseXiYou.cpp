/*
 * Plays a swimming sound two seconds after Init, and shows the land before the base class starts
 * the rounds, mask and music.
 */
#include "GameEffectBossBaseXiYou.h"

#include "client/View.h"

namespace Rivu {
void GameEffectBossBaseXiYou::Init()
{
	constexpr float SWIM_SOUND_AT_SECONDS = 2;
	GameEffectBossBaseRole::Init();
	After(SWIM_SOUND_AT_SECONDS, [this] { PlaySound("swim_" + std::to_string(fishResId())); });
}

void GameEffectBossBaseXiYou::BeginFight()
{
	ShowLand();
	GameEffectBossBaseRole::BeginFight();
}

REFLECT(GameEffectBossBaseXiYou, GameEffectBossBaseRole) {}
}
