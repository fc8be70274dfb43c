#include "FishView1601.h"

#include "DieReason.h"
#include "GameEffect.h"
#include "GameView.h"
#include "Me.h"
#include "MsgGiftItem.h"
#include "Position.h"
#include "Random.h"
#include "TableEvents.h"
#include "View.h"

namespace Rivu {
// On a turned table, the mirrored body still trails behind the head.
void FishView1601::OnFrame()
{
	FishView::OnFrame();
	if(bone)
		bone->localScale.x = Position::IsTurned() ? -1.f : 1.f;
	if(!std::exchange(hasRisen, true))
		Rise();
}

// Only players who see the beast arrive see the splash.
void FishView1601::Rise()
{
	constexpr double JUST_NOW = 1;
	constexpr float LIFE = 3;
	std::optional<Vec2> at = GameView::inst ? GameView::inst->GetFishPosUI(fishId) : std::nullopt;
	Ref<Node> water = at && GameEffect::inst && SecondsOnPath() < JUST_NOW
		? Asset::LoadPrefab(GameEffect::inst->node, "effect", "beast_rises")
		: nullptr;
	if(!water)
		return;
	// On a turned table the beast rises at the upper edge.
	const bool isAbove = at->y > 0;
	water->localPos = {at->x, Position::SizeUI().y * (isAbove ? 0.5f : -0.5f), 0};
	water->localEuler.z = isAbove ? 180 : 0;
	Destroy(water, LIFE);
	GameEffect::inst->ScreenShake_2();
}

// Four cannons hit the beast all the time, and its face should stay visible.
void FishView1601::OnBulletHit()
{
	constexpr double APART = 1.2;
	if(Time::GameTime() < flashesAgain)
		return;
	flashesAgain = Time::GameTime() + APART;
	FishView::OnBulletHit();
}

// All hits show their damage. Only the player's own hits flash and shake the table, since four cannons hit the beast all the time.
void FishView1601::OnLoseHp(Args args)
{
	std::optional<Vec2> at = GameView::inst ? GameView::inst->GetFishPosUI(fishId) : std::nullopt;
	if(!at || !GameEffect::inst)
		return;
	auto hurt = ReadArgs<BigMonsterHurt>(args);
	GameEffect &hub = *GameEffect::inst;
	hub.BeastLoseHp(*at, hurt.lost, hurt.userId);
	if(!hurt.items.Size())
		return;
	// The space above the beast belongs to the damage numbers.
	constexpr Vec2 RIM{260, 0};
	Vec2 beside = *at + RIM.Rotated(Random::Range(150.f, 390.f));
	bool isOwn = hurt.userId == Me::userId;
	hub.Star_Particle_Big(beside, isOwn ? 0.6f : 0.4f);
	hub.Smoke_Particle(beside, isOwn ? 1.4f : 0.8f);
	hub.Firework_Particle(beside, 1.3f);
	hub.Firework_Blue(beside, 1.3f);
	if(!isOwn)
		return;
	hub.Explode_Flash(beside, 0.35f);
	hub.ScreenShake_3();
}

// A killed beast bursts into coins, unless a show has taken it.
void FishView1601::Die(int reason, int)
{
	if(reason == DieReason::Run) {
		if(animatorBone)
			animatorBone->Play("run");
		RunAway();
	}
	if(reason != DieReason::CATCH || isInShow)
		return;
	if(GameEffect::inst)
		GameEffect::inst->GoldBigExplode(this, 0.6f);
	AlphaDisappare(0.4f, 1.2f);
}

Vec2 FishView1601::Flight(float) const { return Position::ConvertPtUI({0, -6.5f}); }

REFLECT(FishView1601, FishView) { ON_EVENT("big_monster_update_hp", OnLoseHp); }
}
