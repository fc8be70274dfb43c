#include "FishView1601.h"

#include "NianMonster.h"
#include "client/View.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/table/Position.h"
#include "client/player/Me.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
void FishView1601::OnStart()
{
	lostLives = NianMonster::hunt().LostLives();
	Rise();
}

void FishView1601::OnFrame()
{
	FishView::OnFrame();
	if(const int lost = NianMonster::hunt().LostLives(); lost > exchange(lostLives, lost) && !isInShow())
		Reel();
	// On a turned table, the mirrored body still trails behind the head.
	if(bone)
		bone->localScale.x = Position::IsTurned() ? -1.f : 1.f;
}

void FishView1601::OnBulletHit()
{
	constexpr double SECONDS_BETWEEN_FLASHES = 1.2;
	// Four cannons hit the beast all the time, and its face should stay visible.
	if(Time::GameTime() < nextFlashTime)
		return;
	nextFlashTime = Time::GameTime() + SECONDS_BETWEEN_FLASHES;
	FishView::OnBulletHit();
}

void FishView1601::OnLoseHp(const BossHurt &hurt)
{
	constexpr float TO_RIM = 400, MAX_BELOW = 140;
	optional<Vec2> at = GameView::GetFishPosUI(fishId);
	if(hurt.fishId != fishId || !at || !GameEffect::inst)
		return;

	GameEffect &effects = *GameEffect::inst;
	effects.BeastLoseHp(*at, hurt.lost, hurt.userId);
	if(hurt.items.IsEmpty())
		return;

	// His face stays clear, and the space above him belongs to the damage numbers.
	const Vec2 beside = *at + Vec2{Random::Range(0, 2) ? TO_RIM : -TO_RIM, -Random::Range(0.f, MAX_BELOW)};
	const bool isOwn = hurt.userId == Me::userId();
	effects.Star_Particle_Big(beside, isOwn ? 0.6f : 0.4f);
	effects.Smoke_Particle(beside, isOwn ? 1 : 0.8f);
	effects.Firework_Particle(beside, 0.8f);
	effects.Firework_Blue(beside, 0.8f);

	// Only the player's own hits shake the table.
	if(isOwn)
		effects.ScreenShake_3();
}

Vec2 FishView1601::EscapeOffset(float) const
{
	constexpr Vec2 DIVE_OFFSET{0, -6.5f};
	return Position::ConvertPtUI(DIVE_OFFSET);
}

void FishView1601::OnCaught(int)
{
	if(animatorBone)
		animatorBone->SetInt("state", CAUGHT_STATE);
	if(isInShow())
		return;
	// Bursts into coins.
	GameEffect::GoldBigExplode(this, {.delay = 2.2f});
	AlphaDisappare({.wait = 2.2f, .seconds = 0.4f});
}

void FishView1601::OnFled()
{
	if(animatorBone)
		animatorBone->Play("run");
	RunAway();
}

void FishView1601::Rise()
{
	constexpr double ARRIVAL_SECONDS = 1;
	constexpr float SPLASH_SECONDS = 2, BEHIND_IT = 0.3f;
	constexpr float FAR_SCALE = 0.45f, RISE_SECONDS = 0.4f;
	optional<Vec2> at = GameView::GetFishPosUI(fishId);
	if(!at || SecondsOnPath() >= ARRIVAL_SECONDS)
		return;
	Ref<Node> water = GameEffect::LoadOnLayer("effect", "beast_rises");
	if(!water)
		return;

	water->localPos = *at;
	WinPresentation::LayInWater(water, node->WorldPos().z + BEHIND_IT);
	Destroy(water, SPLASH_SECONDS);
	node->localScale = {FAR_SCALE, FAR_SCALE, 1};
	RunAction(node, ScaleTo(RISE_SECONDS, 1)->Ease(EaseType::BackOut));
	GameEffect::inst->ScreenShake_2();
}

void FishView1601::Reel()
{
	constexpr float BURST_SECONDS = 2, BEHIND_IT = 0.3f;
	if(animatorBone)
		animatorBone->CrossFade("reels", 0.05f);
	Ref<Node> burst = GameEffect::LoadOnLayer("effect", "beast_loses_life");
	optional<Vec2> at = GameView::GetFishPosUI(fishId);
	if(!burst || !at)
		return;
	burst->localPos = *at;
	WinPresentation::LayInWater(burst, node->WorldPos().z + BEHIND_IT);
	Destroy(burst, BURST_SECONDS);
	GameEffect::inst->ScreenShake_3();
	Audio::PlayEffect("explode");
}

REFLECT(FishView1601, FishView) { HEARS(BossHurt, OnLoseHp); }
}
