// Bursts of light and coins, and what a caught fish itself does: a part of GameEffect.
#include "GameEffect.h"

#include "GoldEffects.h"
#include "WinPresentation.h"
#include "client/View.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/table/Position.h"
#include "engine/anim/Tween.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
void GameEffect::Explode_Flash(Vec2 pos, float scale)
{
	if(Ref<GameEffectExplodeFlash> flash = Load<GameEffectExplodeFlash>("explode_flash")) {
		flash->node->localPos = pos;
		// The factor multiplies the scale that the prefab brings along, so 1 leaves the effect as
		// it was designed.
		flash->node->localScale = flash->node->localScale * scale;
	}
}

void GameEffect::Gold_Explode(Vec2 pos, float scale)
{
	if(Ref<GameEffectGoldExplode> coins = Load<GameEffectGoldExplode>("gold_explode")) {
		coins->node->localPos = pos;
		coins->node->localScale = coins->node->localScale * scale;
	}
}

void GameEffect::Firework_Blue(Vec2 pos, float scale)
{
	ShowEffect("firework_blue", pos, scale, 2.5f);
	Audio::PlayEffect("effect_firework_blue");
}

void GameEffect::Firework_Yellow(Vec2 pos, float scale)
{
	ShowEffect("firework_yellow", pos, scale, 2.5f);
	Audio::PlayEffect("effect_firework_yellow");
}

void GameEffect::GoldEruptionFall() { ShowEffect("gold_eruption_fall", Position::SizeUI() * 0.5f, 1, 6); }

// Lets a fish burst into coins at each of its coin nodes. The places are worked out now and handed
// to the routine as plain points, so that it needs no fish after the delay. Nothing happens
// without a GameEffect or a position of the fish on the table.
void GameEffect::GoldBigExplode(Ref<FishView> fish, CoinExplosion burst)
{
	optional<Vec2> at = GameView::GetFishPosUI(fish->fishId);
	if(!inst || !at)
		return;
	vector<CoinBurst> coins;
	for(Ref<FishGoldExplodeNode> source : fish->nodes) {
		const Vec3 world = source->node->WorldPos() + source->center;
		// The offset moves the coin bursts by the same distance as the main explosion, in UI units
		// after the conversion.
		coins.push_back({Position::View2UI(world.Flat()) + burst.offset, source->size});
	}
	WinPresentation::PlaySound("boss_gold_explode", burst.seatId);
	inst->Run(&GameEffect::Explode, *at + burst.offset, coins, burst.delay, burst.scale);
}

// The coins are taken by value, since the routine runs on after its caller's vector is gone.
Routine GameEffect::Explode(Vec2 pos, vector<CoinBurst> coins, float delayTime, float scale)
{
	const float size = 1.3f * scale;
	co_await Seconds(delayTime);
	Star_Particle_Big(pos, size);
	Smoke_Particle(pos, size);
	Firework_Particle(pos, size);
	Explode_Flash(pos, size);
	Firework_Yellow(pos, size);
	// The shake grows with the square of the scale: 0.32 at scale 1, but only about 0.12 at 0.6.
	ScreenShakeCustomize(1.2f, 0.32f * scale * scale);
	for(const CoinBurst &burst : coins)
		Coin_Particle(burst.at, burst.size * scale);
}

// Loads an effect under this node and removes it after the given seconds. The result is null if
// the prefab could not be loaded.
Ref<Node> GameEffect::ShowEffect(const char *name, Vec2 pos, float scale, float seconds)
{
	Ref<Node> burst = Asset::LoadPrefab(node, "effect", name);
	if(burst) {
		burst->localPos = pos;
		burst->localScale = burst->localScale * scale;
		Destroy(burst, seconds);
	}
	return burst;
}

void GameEffect::DieEffectCatchAnim(Ref<FishView> fish)
{
	// Body and shadow have animators of their own and must change state together; either may be
	// absent.
	for(Ref<Animator> animator : {fish->animatorBone, fish->animatorShadow}) {
		if(animator)
			animator->SetInt("state", FishView::CAUGHT_STATE);
	}
}

void GameEffect::DieEffectRandRotate(Ref<FishView> fish)
{
	// At least 60 degrees a step, so that the fish never faces the same way twice in a row.
	const float degrees = float(Random::Range(60, 300));
	// A turn of 0 seconds is a jump, and the pause after it holds each angle for a tenth of a
	// second.
	RunAction(fish->node, GAction::RepeatForever(Sequence({RotateBy(0, degrees), DelayTime(0.1f)})));
}

void GameEffect::DieEffectShake(Ref<FishView> fish)
{
	// The fish stops first, so that it shakes on the spot instead of along its path.
	fish->SetSpeed(0);
	Tween::ShakePos(fish->node, {.seconds = 1, .strength = {0.05f, 0.05f}, .perSecond = 25, .stray = 0, .fades = false});
	// The shaking ends after 1 second, the fish stands still for 0.3 more, and is gone at 1.5.
	fish->AlphaDisappare({.wait = 1.3f, .seconds = 0.2f});
}

void GameEffect::DieEffectRotateFade2(Ref<FishView> fish)
{
	// The fish is solid until its coins burst out of it.
	RunAction(fish->node, RotateBy(1.5f, 360));
	// The fade ends at 1.5 seconds, together with the turn.
	fish->AlphaDisappare({.wait = 1.25f, .seconds = 0.25f});
}

// Works on the current scale, so calls add up: twice 1.5 makes 2.25.
void GameEffect::EnlargeFish(Ref<FishView> fish, float scale) { fish->node->localScale = fish->node->localScale * scale; }
}
