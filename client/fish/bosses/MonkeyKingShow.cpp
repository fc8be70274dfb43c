#include "MonkeyKingShow.h"

#include "GameEffectFakeCoin.h"
#include "View.h"

namespace Rivu {
void GameEffectFish1529::_ModelEffect()
{
	if(Ref<Node> model = PlayRound(effectPrefab, explodeTime, explodeTime + explodeFishDieDelayTime))
		model->localScale.x = roundCounter % 2 ? -1 : 1;
	CameraScaleEffect();
	OnModelEffectFinish();
	PlayBossSound("_bonus");
}

Ref<Node> GameEffectFish1529::_ExtendModelEffect()
{
	constexpr float BURST_SECONDS = 5, CHEER_SECONDS = 12;
	Ref<Node> model = PlayRound(extendEffectPrefab, BURST_SECONDS, BURST_SECONDS);
	After(BURST_SECONDS, [this] { Shake({.seconds = 4, .strength = 0.05f}); });
	After(BURST_SECONDS + 0.4f, [this] { GameEffectFakeCoin::PlayFishPos(seatId, {.radius = 6, .interval = 2}); });
	After(BURST_SECONDS + 1.4f, [this] {
		GameEffectFakeCoin::PlayFishPos(seatId, {.radius = 6, .interval = 2});
		GameEffectFakeCoin::PlayAveragePos(seatId, {.columns = 4, .rows = 3, .stray = 100});
	});

	After(CHEER_SECONDS, [this] {
		DisPlayBlackMask();
		Cheer();
	});
	OnModelEffectFinish();
	PlayBossSound("_bonus_last");
	return model;
}

// The awakening needs no mask: the table is dark already.
void GameEffectFish1529::PlayAwakeEffect()
{
	EventCenter::Trigger("boss_awake", {fishId});
	After(0.5f, [this] { SwitchMusic(fightMusicAwake); });
	After(0.7f, [this] { PlayScreenEffect(); });
}

void GameEffectFish1529::CameraScaleEffect()
{
	After(0.5f, [this] {
		SwingTable({
			{.x = 1.1f, .y = 1.1f, .seconds = 1.2f},
			{.x = 1, .y = 1, .seconds = 0.8f},
			{.x = 2, .y = 2, .seconds = 0.9f},
			{.x = 1, .y = 1, .seconds = 0.1f},
		});
	});
	After(3.5f, [this] { Shake({.seconds = 2, .strength = 0.1f}); });
}

REFLECT(GameEffectFish1529, GameEffectBossBaseXiYou) {}
}
