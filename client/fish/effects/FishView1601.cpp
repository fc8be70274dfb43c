#include "FishView1601.h"

#include "DieReason.h"
#include "GameEffect.h"
#include "GameView.h"
#include "Me.h"
#include "MsgGiftItem.h"
#include "Position.h"
#include "TableEvents.h"
#include "View.h"

namespace Rivu {
// Its body trails behind it, also for those who see the table turned.
void FishView1601::OnFrame()
{
	FishView::OnFrame();
	if(bone)
		bone->localScale.x = Position::IsTurned() ? -1.f : 1.f;
}

// Everybody's hits have their number; where coins fall out of it, it bursts. Four cannons hit it all the time: only the own
// player's coins flash, or nobody could look at it.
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
	bool isOwn = hurt.userId == Me::userId;
	hub.Star_Particle_Big(*at, isOwn ? 0.6f : 0.4f);
	hub.Smoke_Particle(*at, 2.5f);
	hub.Firework_Particle(*at, 1.3f);
	hub.Firework_Blue(*at, 1.3f);
	if(!isOwn)
		return;
	hub.Explode_Flash(*at, 0.5f);
	hub.ScreenShake_3();
}

// Killed, it bursts into coins all over its body, unless a show has taken it.
void FishView1601::Die(int reason, int)
{
	if(reason == DieReason::Run) {
		if(animatorBone)
			animatorBone->Play("run");
		RunAway();
	}
	if(reason != DieReason::CATCH || isTaken)
		return;
	if(GameEffect::inst)
		GameEffect::inst->GoldBigExplode(this, 0.6f);
	AlphaDisappare(0.4f, 1.2f);
}

REFLECT(FishView1601, FishView) { HEARS("big_monster_update_hp", OnLoseHp); }
}
