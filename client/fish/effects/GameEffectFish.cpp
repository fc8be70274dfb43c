#include "GameEffectFish.h"

#include "DieReason.h"
#include "FishTables.h"
#include "GameEffect.h"
#include "GameView.h"

namespace Rivu {
namespace {
	using OfFish = void (GameEffect::*)(Ref<FishView>);
	using OfPlace = void (GameEffect::*)(Vec2, float);
	using OfTable = void (GameEffect::*)();

	const std::map<int, std::variant<OfFish, OfPlace, OfTable>> &Effects()
	{
		using E = GameEffect;
		using D = DieEffect;
		static const std::map<int, std::variant<OfFish, OfPlace, OfTable>> all{
			{D::DEFULT, &E::DieEffectStopAnim}, {D::FAST_ANIM, &E::DieEffectFastAnim}, {D::CATCH_ANIM, &E::DieEffectCatchAnim},
			{D::ZOOM_FADE, &E::DieEffectZoomOutFade}, {D::RANDOM_ROTATE, &E::DieEffectRandRotate}, {D::ZOOM_IN_15, &E::DieEffectZoomIn1},
			{D::ZOOM_IN_18, &E::DieEffectZoomIn2}, {D::BOSS_SHAKE, &E::DieEffectShake}, {D::FADEOUT_1, &E::DieEffectFadeout1},
			{D::FADEOUT_2, &E::DieEffectFadeout2}, {D::ROTATE_FADE, &E::DieEffectRotateFade}, {D::ROTATE_FADE2, &E::DieEffectRotateFade2},
			{D::SHAKE_SCENE_1, &E::ScreenShake_1}, {D::SHAKE_SCENE_2, &E::ScreenShake_2}, {D::SHAKE_SCENE_3, &E::ScreenShake_2},
			{D::P_STAR_SMALL, &E::Star_Particle_Small}, {D::P_STAR_BIG, &E::Star_Particle_Big}, {D::P_SMOKE, &E::Smoke_Particle},
			{D::P_FIREWORK, &E::Firework_Particle}, {D::SHARP_EXPLODE, &E::Explode_Flash}, {D::GOLD_EXPLODE, &E::Gold_Explode},
			{D::EXPLODE_EFF_1, &E::Firework_Blue}, {D::EXPLODE_EFF_2, &E::Firework_Yellow}};
		return all;
	}
}

void GameEffectFish::OnEventFishCatch(Args args)
{
	int fishId = args.At(3).As<int>();
	Ref<FishView> fish = GameView::inst ? GameView::inst->GetFishByFishId(fishId) : nullptr;
	Obj<Config::Fish> row = fish ? Config::GetFish(fish->fishResId) : nullptr;
	if(!row || !GameEffect::inst)
		return;
	GameEffect &hub = *GameEffect::inst;
	Vec2 at = *GameView::inst->GetFishPosUI(fishId);
	for(int code : row->dieEffect)
		if(code == DieEffect::COIN_EXPLODE_BIG)
			hub.GoldBigExplode(fish, 1);
		else if(auto effect = Effects().find(code); effect != Effects().end()) {
			if(auto *play = std::get_if<OfFish>(&effect->second))
				(hub.**play)(fish);
			else if(auto *play = std::get_if<OfPlace>(&effect->second))
				(hub.**play)(at, 1);
			else
				(hub.*std::get<OfTable>(effect->second))();
		}
}

REFLECT(GameEffectFish, Component) { HEARS("catch_success", OnEventFishCatch); }
}
