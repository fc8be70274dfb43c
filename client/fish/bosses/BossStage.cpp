// The pictures, movements and sounds of a boss's show, a part of GameEffectBossBase.
#include "GameEffectBossBase.h"

#include "client/View.h"

using namespace std;

namespace Rivu {
// Gives null for an empty name as well as for a failed load, with a warning in both cases.
Ref<Node> GameEffectBossBase::LoadPart(const Text &name, Vec2 at, float seconds)
{
	Ref<Node> part = name.empty() ? nullptr : Load(name, at, seconds);
	if(part)
		KeepPanelInFront();
	else
		Log::Warning(name + " == null :" + to_string(fishId));
	return part;
}

Ref<Node> GameEffectBossBase::LoadStagePart(const Text &name, float seconds)
{
	Ref<Node> part = LoadPart(name, {}, seconds);
	if(part) {
		FitToStage(part);
		KeepPanelInFront();
	}
	return part;
}

Ref<Node> GameEffectBossBase::Burst(const Text &name)
{
	constexpr float BURST_SECONDS = 5;
	PlaySound("explode");
	return LoadBurst(name, BURST_SECONDS);
}

// The burst hangs under "bursts" if the part on stage has such a child, else it stays where
// LoadStagePart put it.
Ref<Node> GameEffectBossBase::LoadBurst(const Text &name, float seconds)
{
	Ref<Node> burst = LoadStagePart(name, seconds);
	Ref<Node> behind = partOnStage ? partOnStage->Find("bursts") : nullptr;
	if(burst && behind)
		burst->AttachTo(behind);
	return burst;
}

// Multiplies the present scale, so it should be applied once to a part. Null is returned as it
// came.
Ref<Node> GameEffectBossBase::ShrinkInBubble(Ref<Node> part, float scale)
{
	if(part && IsInBubble())
		part->localScale = part->localScale * scale;
	return part;
}

// The new part is stored before the old one is destroyed, and the same part given twice survives.
Ref<Node> GameEffectBossBase::PutOnStage(Ref<Node> part, float overlap)
{
	Ref<Node> before = partOnStage;
	partOnStage = part;
	if(before && before != part)
		Destroy(before, overlap);
	return part;
}

void GameEffectBossBase::ShowFallenBoss()
{
	// The previous part leaves the stage even if the boss's picture cannot be loaded, since
	// PutOnStage then receives null.
	if(Ref<Node> boss = PutOnStage(LoadPart("boss_himself", BOSS_PLACE))) {
		SetBossPicture(boss, bossPicture, fishResId);
		FitToStage(boss);
	}
}

// The boss is loaded later, in front of the rays.
void GameEffectBossBase::ShowRays(Vec2 at)
{
	if(Ref<Node> ray = LoadPart("drop_ray", at, 3))
		FitToStage(ray);
}

// The part must not be null. A CanvasGroup is added if it has none, since the alpha of the whole
// part is faded through it.
void GameEffectBossBase::FadeIn(Ref<Node> part)
{
	part->GetOrAdd<CanvasGroup>()->alpha = 0;
	RunAction(part, CanvasGroupAlphaFadeTo(1, 1));
}

void GameEffectBossBase::FadeMask(Ref<Node> &mask, const char *state)
{
	constexpr float FADE_SECONDS = 1;
	if(!mask)
		return;
	if(Ref<Animator> animator = mask->FindFirst<Animator>())
		animator->Play(state);
	// The mask goes after one second whatever the length of its clip, and the caller's reference
	// is emptied at once.
	Destroy(exchange(mask, nullptr), FADE_SECONDS);
}

void GameEffectBossBase::PlayScreenEffect()
{
	// A glow that is still held is not loaded twice, and an empty name in the table means no glow.
	if(!screenEffect && !IsInBubble())
		screenEffect = config->screenEdgeEffect.empty() ? nullptr : Load(config->screenEdgeEffect);
}

void GameEffectBossBase::DisPlayScreenEffect()
{
	if(screenEffect)
		FadeAndRemove(exchange(screenEffect, nullptr), {.seconds = 0.5f});
}

void GameEffectBossBase::CameraEffect() { ShakeStrongly(); }

void GameEffectBossBase::PlayBossSound(const char *suffix) { PlaySound("boss_" + to_string(fishResId) + suffix); }

void GameEffectBossBase::BGMusicEnd()
{
	constexpr float END_MUSIC_SECONDS = 2.3f;
	// The closing music gets 2.3 seconds to play before the music is ended.
	music.SwitchTo(isAwake() ? fightEndMusicAwake : fightEndMusic);
	After(END_MUSIC_SECONDS, [this] { music.End(); });
}
}
