/*
 * Turns the monkey king's rounds into timed table swings, shakes and coins. An ordinary round
 * mirrors its picture in turn and swings the table; the extended round takes its own picture from
 * config() and hangs its burst, coins and cheer on fixed delays. Both queue their effects first,
 * and then call OnModelEffectFinish() and play the sound.
 */
#include "MonkeyKingShow.h"

#include "client/View.h"
#include "client/fish/effects/GameEffectFakeCoin.h"

namespace Rivu {
void GameEffectFish1529::_ModelEffect()
{
	// Multiplying keeps the size the model already has; odd rounds turn x around.
	if(Ref<Node> model = ShrinkInBubble(BeginTableRound(), 0.8f))
		model->localScale.x *= roundCounter() % 2 ? -1 : 1;
	CameraScaleEffect();
	OnModelEffectFinish();
	PlayBossSound("_bonus");
}

Ref<Node> GameEffectFish1529::_ExtendModelEffect()
{
	constexpr float BURST_AT_SECONDS = 5;
	constexpr float FIRST_COINS_AT_SECONDS = BURST_AT_SECONDS + 0.4f;
	constexpr float MORE_COINS_AT_SECONDS = BURST_AT_SECONDS + 1.4f;
	constexpr float CHEER_AT_SECONDS = 12;
	Ref<Node> model = BeginRound({
		.picture = config().extendEffectPrefab,
		.burstAtSeconds = BURST_AT_SECONDS,
		.requestAtSeconds = BURST_AT_SECONDS,
	});
	After(BURST_AT_SECONDS, [this] { Shake({.seconds = 4, .strength = 0.05f}); });
	After(FIRST_COINS_AT_SECONDS, [this] { GameEffectFakeCoin::PlayFishPos(seatId(), {.radius = 6, .interval = 2}); });
	After(MORE_COINS_AT_SECONDS, [this] {
		GameEffectFakeCoin::PlayFishPos(seatId(), {.radius = 6, .interval = 2});
		GameEffectFakeCoin::PlayAveragePos(seatId(), {.columns = 4, .rows = 3, .stray = 100});
	});

	After(CHEER_AT_SECONDS, [this] {
		DisPlayBlackMask();
		Cheer();
	});
	OnModelEffectFinish();
	PlayBossSound("_bonus_last");
	return model;
}

void GameEffectFish1529::CameraScaleEffect()
{
	// The four swings last 1.2 + 0.8 + 0.9 + 0.1 = 3 s. Begun at 0.5 s, they end at 3.5 s, just as
	// the shake starts.
	constexpr float SWINGS_AT_SECONDS = 0.5f, LANDING_AT_SECONDS = 3.5f;
	After(SWINGS_AT_SECONDS, [this] {
		SwingTable({
			{.x = 1.1f, .y = 1.1f, .seconds = 1.2f},
			{.x = 1, .y = 1, .seconds = 0.8f},
			{.x = 2, .y = 2, .seconds = 0.9f},
			{.x = 1, .y = 1, .seconds = 0.1f},
		});
	});
	After(LANDING_AT_SECONDS, [this] { Shake({.seconds = 2, .strength = 0.1f}); });
}

REFLECT(GameEffectFish1529, GameEffectBossBaseXiYou) {}
}
