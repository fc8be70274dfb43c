/*
 * Sets the whole course of one boss's show as delays counted from the catch, from the last hit to
 * the cheering at 17 seconds and the end at 21.
 */
#include "BullShow.h"

#include "client/View.h"
#include "engine/anim/Tween.h"

namespace Rivu {
void GameEffectFish1525::OnEventCatchBoss(const BossCaught &caught)
{
	constexpr float FIGHT_MUSIC_AT_SECONDS = 2;
	constexpr float STAMPEDE_AT_SECONDS = 3;
	constexpr float STEPS_AT_SECONDS = 4;
	constexpr float RAGE_AT_SECONDS = 9.5f;
	constexpr float BURST_AT_SECONDS = 11;
	constexpr float CHEER_AT_SECONDS = 17;
	constexpr float END_AT_SECONDS = 21;
	if(!BeginIfCaught(caught))
		return;

	PlayLastHit();
	After(PANEL_AT_SECONDS, [this] { _CarrierBallPanel(); });
	After(FIGHT_MUSIC_AT_SECONDS, [this] { music.BeginFight(); });

	After(STAMPEDE_AT_SECONDS, [this] {
		ShowLand();
		PutOnStage(GrowOnTablet(LoadStagePart("effect_prefab_niu")));
	});
	// Called at once, so the values stand before the delayed panel reads them: 35 percent of the
	// gain within 11 seconds.
	CountAhead({.seconds = 11, .fraction = 0.35f});
	After(STEPS_AT_SECONDS, [this] { Shake({.seconds = 4.5f, .strength = 0.07f}); });
	After(RAGE_AT_SECONDS, [this] {
		// The stampede's picture may have failed to load, which leaves nothing to shake.
		if(partOnStage())
			Tween::ShakePos(partOnStage(), {.seconds = 3.5f, .strength = {70, 24}, .perSecond = 20});
	});
	After(BURST_AT_SECONDS, [this] {
		_CaleExplodeFish();
		Shake({.seconds = 2.5f, .strength = 0.08f});
	});

	After(CHEER_AT_SECONDS, [this] { Cheer(); });
	PlayEndEffectIn(END_AT_SECONDS);
}

REFLECT(GameEffectFish1525, GameEffectBossBase) {}
}
