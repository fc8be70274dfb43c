#include "FishView1601.h"

#include "DieReason.h"
#include "GameEffect.h"
#include "GameView.h"
#include "View.h"

namespace Rivu {
void FishView1601::OnLoseHp(Args args)
{
	std::optional<Vec2> at = GameView::inst ? GameView::inst->GetFishPosUI(fishId) : std::nullopt;
	if(!at || !GameEffect::inst)
		return;
	GameEffect &hub = *GameEffect::inst;
	hub.GoldNum(0, *at, args.At(2).As<int64_t>());
	hub.Star_Particle_Big(*at, 1.5f);
	hub.Smoke_Particle(*at, 2.5f);
	hub.Explode_Flash(*at, 2.5f);
	hub.ScreenShake_3();
	hub.Firework_Particle(*at, 1.3f);
	hub.Firework_Blue(*at, 1.3f);
}

void FishView1601::Die(int reason, int)
{
	if(reason == DieReason::Run && animatorBone)
		animatorBone->Play("run");
}

REFLECT(FishView1601, FishView) { HEARS("big_monster_update_hp", OnLoseHp); }
}
