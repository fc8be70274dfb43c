/*
 * Runs the storm as a chain: a strike begins its round through BeginStorm, and OnModelEffectFinish
 * then books what follows. That order counts, because the choice rests on the round counter once
 * the strike has begun. Ordinary strikes add a separate burst of lightning before the thunder; the
 * last one does not.
 */
#include "StormDragonShow.h"

#include "client/View.h"

namespace Rivu {
namespace {
	// Lightning and thunder swell the table to this size.
	constexpr float SWOLLEN_SIZE = 1.4f;
}

void GameEffectFish1508::_ModelEffect()
{
	constexpr float LIGHTNING_AT_SECONDS = 0.7f, THUNDER_AT_SECONDS = 1.6f;
	BeginStorm("effect_prefab_hl", THUNDER_AT_SECONDS);
	After(LIGHTNING_AT_SECONDS, [this] { _ExplodeEffect01(); });
	OnModelEffectFinish();
	PlayBossSound("_bonus");
}

void GameEffectFish1508::OnModelEffectFinish()
{
	const float seconds = RoundSeconds();
	// With three rounds, counter 1 leads to another ordinary strike, 2 to the last strike and 3 to
	// the end. A single round goes from the ordinary strike straight to the end.
	if(roundCounter() < round() - 1)
		After(seconds, [this] { _ModelEffect(); });
	else if(roundCounter() < round())
		After(seconds, [this] { _ModelEffectFinal(); });
	else
		PlayEndEffectIn(seconds);
	AwakenForNextRound(0);
}

void GameEffectFish1508::CameraEffect()
{
	// Zero seconds make the table jump to its full size at once; it then takes two seconds to
	// settle.
	SwingTable({{.x = SWOLLEN_SIZE, .y = SWOLLEN_SIZE, .seconds = 0}, {.x = 1, .y = 1, .seconds = 2}});
}

void GameEffectFish1508::_ModelEffectFinal()
{
	constexpr float THUNDER_AT_SECONDS = 0.6f;
	BeginStorm("effect_prefab_hl01", THUNDER_AT_SECONDS);
	OnModelEffectFinish();
	PlayBossSound("_bonus_last");
}

void GameEffectFish1508::BeginStorm(const char *picture, float thunderAt)
{
	BeginRound({
		.picture = picture,
		.burstAtSeconds = thunderAt,
		.requestAtSeconds = thunderAt + config().explodeFishDieDelayTime,
	});
}

void GameEffectFish1508::_ExplodeEffect01()
{
	// The table swings only if the lightning could be loaded.
	if(Burst(config().explodePrefab))
		SwingTable({{.x = SWOLLEN_SIZE, .y = SWOLLEN_SIZE, .seconds = 0.05f}, {.x = 1, .y = 1, .seconds = 0.6f}});
}

REFLECT(GameEffectFish1508, GameEffectBossBase) {}
}
