#include "GameEffectFish.h"

#include "BI.h"
#include "DieReason.h"
#include "FishTables.h"
#include "Game.h"
#include "GameEffect.h"
#include "GameView.h"
#include "OthersWins.h"
#include "TableEvents.h"
#include "Utils.h"

namespace Rivu {
namespace {
	using OfFish = void (GameEffect::*)(Ref<FishView>);
	using OfPlace = void (GameEffect::*)(Vec2, float);
	using OfTable = void (GameEffect::*)();

	const std::map<int, std::variant<OfFish, OfPlace, OfTable>> &Effects()
	{
		using E = GameEffect;
		using D = DieEffect;
		static const std::map<int, std::variant<OfFish, OfPlace, OfTable>> all{{D::DEFULT, &E::DieEffectStopAnim},
			{D::FAST_ANIM, &E::DieEffectFastAnim}, {D::CATCH_ANIM, &E::DieEffectCatchAnim}, {D::ZOOM_FADE, &E::DieEffectZoomOutFade},
			{D::RANDOM_ROTATE, &E::DieEffectRandRotate}, {D::ZOOM_IN_15, &E::DieEffectZoomIn1}, {D::ZOOM_IN_18, &E::DieEffectZoomIn2},
			{D::BOSS_SHAKE, &E::DieEffectShake}, {D::FADEOUT_1, &E::DieEffectFadeout1}, {D::FADEOUT_2, &E::DieEffectFadeout2},
			{D::ROTATE_FADE, &E::DieEffectRotateFade}, {D::ROTATE_FADE2, &E::DieEffectRotateFade2}, {D::SHAKE_SCENE_1, &E::ScreenShake_1},
			{D::SHAKE_SCENE_2, &E::ScreenShake_2}, {D::SHAKE_SCENE_3, &E::ScreenShake_2}, {D::P_STAR_SMALL, &E::Star_Particle_Small},
			{D::P_STAR_BIG, &E::Star_Particle_Big}, {D::P_SMOKE, &E::Smoke_Particle}, {D::P_FIREWORK, &E::Firework_Particle},
			{D::SHARP_EXPLODE, &E::Explode_Flash}, {D::GOLD_EXPLODE, &E::Gold_Explode}, {D::EXPLODE_EFF_1, &E::Firework_Blue},
			{D::EXPLODE_EFF_2, &E::Firework_Yellow}};
		return all;
	}
}

namespace {
	// Class names end with the id of the fish. A fish without a class of its own gets the plain one.
	void Add(const char *own, const char *plain, int fishResId, const Text &name,
		std::initializer_list<std::pair<const char *, Variant>> fields)
	{
		const Class *its = Class::ByName(own + std::to_string(fishResId));
		if(!its)
			its = Class::ByName(plain);
		if(!its || !GameEffect::inst)
			return;
		Ref<Component> show = GameEffect::inst->AddEffect(name)->Add(*its);
		for(const auto &[field, value] : fields)
			SetMember(show, field, value);
	}
}

bool GameEffectFish::HasDieEffect(int code) { return code == DieEffect::COIN_EXPLODE_BIG || Effects().contains(code); }

void GameEffectFish::OnEventFishNew(Args args)
{
	auto fish = ReadArgs<FishBorn>(args);
	int kind = Utils::GetFishResId(fish.fishResId);
	if(Config::fishes.Get(kind, &Config::Fish::show))
		Add("Rivu.GameEffectFish", "Rivu.GameEffectBossBase", kind, std::to_string(kind) + "_effect",
			{{"fishId", fish.fishId}, {"isLastWave", fish.isLastWave}});
}

void GameEffectFish::OnEventSpecialFishEnter(Args args)
{
	int kind = Utils::GetFishResId(args.At(1).As<int>());
	const PlayerInfo *me = Game::players.Me();
	BI::ReportBi(SPECIAL_FISH_COMING,
		{"machine_id", std::to_string(Game::roomId).substr(0, 5), "room_id", Game::roomId, "spin_bet", me ? me->curWeapon.multiple : 0,
			"fish_id", kind});
	if(Config::fishes.Get(kind, &Config::Fish::isAnnounced))
		Add("Rivu.GameEffectEnter", "Rivu.GameEffectEnter", kind, std::to_string(kind) + "_enterEffect",
			{{"fishId", args.At(0)}, {"fishResId", kind}});
}

void GameEffectFish::OnEventFishBodyExplode(Args args)
{
	if(GameEffect::inst)
		for(Vec2 point : args.At(0).As<List<Vec2>>()) {
			Vec3 at = node->ToLocal(point);
			GameEffect::inst->Coin_Particle({at.x, at.y}, 1);
		}
}

void GameEffectFish::OnEventFishCatch(Args args)
{
	auto taken = ReadArgs<FishTaken>(args);
	int fishId = taken.fishId;
	Ref<FishView> fish = GameView::inst ? GameView::inst->GetFishByFishId(fishId) : nullptr;
	Obj<Config::Fish> row = fish ? Config::GetFish(fish->fishResId) : nullptr;
	if(!row || !GameEffect::inst)
		return;
	GameEffect &hub = *GameEffect::inst;
	Vec2 at = *GameView::inst->GetFishPosUI(fishId);
	float size = OthersWins::ScaleFor(taken.seatId);
	for(int code : row->dieEffect)
		if(code == DieEffect::COIN_EXPLODE_BIG)
			hub.GoldBigExplode(fish, 1, size);
		else if(auto effect = Effects().find(code); effect != Effects().end()) {
			if(auto *play = std::get_if<OfFish>(&effect->second))
				(hub.**play)(fish);
			else if(auto *play = std::get_if<OfPlace>(&effect->second))
				(hub.**play)(at, size);
			else
				(hub.*std::get<OfTable>(effect->second))();
		}
}

REFLECT(GameEffectFish, Component)
{
	ON_EVENT("fish_new", OnEventFishNew);
	ON_EVENT("special_fish_coming", OnEventSpecialFishEnter);
	ON_EVENT("catch_success", OnEventFishCatch);
	ON_EVENT("inner_skill_explode_fish", OnEventFishCatch);
	ON_EVENT("inner_laser_hit_fish", OnEventFishCatch);
	ON_EVENT("fish_body_explode", OnEventFishBodyExplode);
}
}
