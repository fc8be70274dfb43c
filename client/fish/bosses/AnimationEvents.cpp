/*
 * Turns moments in a boss model's clips into sounds, table shakes, animator speed and events.
 * Sounds and shakes of the swimming motion first ask IsSwimming, so that the same model stays
 * quiet elsewhere. The slow motion and show moments are only raised as events, with the clip's own
 * name for the moment, and whoever listens decides what follows.
 */
#include "AnimationEvents.h"

#include "client/View.h"
#include "client/core/Raise.h"
#include "client/fish/effects/TableShow.h"
#include "client/fish/fishes/FishView.h"
#include "engine/core/Random.h"

namespace Rivu {
void AnimationEvents::PlayBulletTimeEffect(float speed)
{
	if(Ref<Animator> animator = node->Get<Animator>())
		animator->speed = speed;
}

void AnimationEvents::PlayBulletTimeEffectEvent(Text moment)
{
	if(Ref<Animator> animator = node->Get<Animator>())
		Raise(BossSlowMotion{.moment = moment, .animator = animator});
}

void AnimationEvents::PlayBossEvent(Text moment) { Raise(BossMoment{.moment = moment, .model = node}); }

void AnimationEvents::Boss_1504_Move()
{
	if(IsSwimming())
		PlaySound("boss_1504_move");
}

void AnimationEvents::Boss_1505_Scream()
{
	// Only a drawn 1 is heard, so a looping clip does not scream on every round.
	if(IsSwimming() && Random::Range(1, 3) == 1)
		PlaySound("boss_1505_scream");
}

void AnimationEvents::Boss_1506_Move()
{
	// Returns before both the sound and the shake: a model that is not swimming must not move the
	// table.
	if(!IsSwimming())
		return;
	PlaySound("boss_1506_move_1");
	TableShake::Shake({.seconds = 0.6f, .strength = 0.03f});
}

void AnimationEvents::Boss_1506_Shake1(int index)
{
	constexpr float JOLT_STRENGTH = 0.05f;
	// An index of 2 jolts by (0.05, 0); one outside 1 to 3 does nothing.
	switch(index) {
		case 1: return TableShake::Jolt({0, JOLT_STRENGTH});
		case 2: return TableShake::Jolt({JOLT_STRENGTH, 0});
		case 3: return TableShake::Jolt({0, -JOLT_STRENGTH});
	}
}

void AnimationEvents::Boss_1506_Shake2() { TableShake::Shake({.seconds = 1, .strength = 0.1f}); }

void AnimationEvents::Boss_1510_shout()
{
	PlaySound("boss_1508_scream_1");
	// The shout is heard in any case. The shake is left out only if a TableShow above says it is
	// in a bubble; without such a show the table shakes.
	if(Ref<TableShow> show = node->FindAbove<TableShow>(); !show || !show->IsInBubble())
		TableShake::Shake({.seconds = 2, .strength = 0.05f});
}

void AnimationEvents::Boss_1512_ScatterCoins() { Audio::PlayEffect("boss_1512_scatter_coins"); }

bool AnimationEvents::IsSwimming() const
{
	// The view must sit on this very node, carry a fish id other than 0 and not be in a show.
	const Ref<FishView> view = node->Get<FishView>();
	return view && view->fishId && !view->isInShow();
}

void AnimationEvents::PlaySound(const Text &name)
{
	constexpr bool IS_3D = true;
	Audio::PlayEffect(name, IS_3D, node);
}

REFLECT(AnimationEvents, Component)
{
	METHODS(PlayBulletTimeEffect, PlayBulletTimeEffectEvent, PlayBossEvent, DestroySelf, playAudioEffect);
	METHODS(Boss_1504_Move, Boss_1505_Scream, Boss_1506_Move, Boss_1506_Shake1, Boss_1506_Shake2, Boss_1508_Scream, Boss_1508_Shout,
		Boss_1510_shout, Boss_1512_ScatterCoins);
}
}
