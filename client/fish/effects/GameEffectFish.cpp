/*
 * Plays what belongs to a kind of fish when it comes, is announced, or dies. Shows are components
 * found by a class name built from the number of the kind, so a new class with the right name is
 * enough to add one. Death effects come from the codes in the fish's row, which DieEffects maps to
 * functions of GameEffect. PlayDieEffects looks at the shape of the function to know which
 * arguments it takes.
 */
#include "GameEffectFish.h"

#include "DieEffect.h"
#include "FishShow.h"
#include "GameEffect.h"
#include "WinPresentation.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/table/Game.h"
#include "client/platform/BI.h"
#include "client/platform/Utils.h"
#include "client/tables/FishTables.h"

using namespace std;

namespace Rivu {
namespace {
	// An effect changes the fish, appears at its place in a given size, moves the whole table, or throws coins out of the fish.
	using FishEffect = void (GameEffect::*)(Ref<FishView>);
	using PointEffect = void (GameEffect::*)(Vec2, float);
	using TableEffect = void (GameEffect::*)();
	using CoinEffect = void (*)(Ref<FishView>, CoinExplosion);
	using EffectsByCode = map<int, variant<FishEffect, PointEffect, TableEffect, CoinEffect>>;

	// Built at the first call and shared by HasDieEffect and PlayDieEffects, so the codes that the
	// fish table may use are just those that can be played.
	const EffectsByCode &DieEffects()
	{
		// The signature of each function picks its alternative in the variant. A function that
		// fits none of the four doesn't compile.
		static const EffectsByCode effects{
			{DieEffect::DEFULT, &GameEffect::DieEffectStopAnim},
			{DieEffect::FAST_ANIM, &GameEffect::DieEffectFastAnim},
			{DieEffect::CATCH_ANIM, &GameEffect::DieEffectCatchAnim},
			{DieEffect::ZOOM_FADE, &GameEffect::DieEffectZoomOutFade},
			{DieEffect::RANDOM_ROTATE, &GameEffect::DieEffectRandRotate},
			{DieEffect::ZOOM_IN_15, &GameEffect::DieEffectZoomIn1},
			{DieEffect::ZOOM_IN_18, &GameEffect::DieEffectZoomIn2},
			{DieEffect::BOSS_SHAKE, &GameEffect::DieEffectShake},
			{DieEffect::FADEOUT_1, &GameEffect::DieEffectFadeout1},
			{DieEffect::FADEOUT_2, &GameEffect::DieEffectFadeout2},
			{DieEffect::ROTATE_FADE, &GameEffect::DieEffectRotateFade},
			{DieEffect::ROTATE_FADE2, &GameEffect::DieEffectRotateFade2},
			{DieEffect::SHAKE_SCENE_1, &GameEffect::ScreenShake_1},
			{DieEffect::SHAKE_SCENE_2, &GameEffect::ScreenShake_2},
			{DieEffect::SHAKE_SCENE_3, &GameEffect::ScreenShake_3},
			{DieEffect::P_STAR_SMALL, &GameEffect::Star_Particle_Small},
			{DieEffect::P_STAR_BIG, &GameEffect::Star_Particle_Big},
			{DieEffect::P_SMOKE, &GameEffect::Smoke_Particle},
			{DieEffect::P_FIREWORK, &GameEffect::Firework_Particle},
			{DieEffect::SHARP_EXPLODE, &GameEffect::Explode_Flash},
			{DieEffect::GOLD_EXPLODE, &GameEffect::Gold_Explode},
			{DieEffect::EXPLODE_EFF_1, &GameEffect::Firework_Blue},
			{DieEffect::EXPLODE_EFF_2, &GameEffect::Firework_Yellow},
			{DieEffect::COIN_EXPLODE_BIG, &GameEffect::GoldBigExplode},
		};

		return effects;
	}

	// Class names end with the number of the kind. A fish without a class of its own gets the plain one.
	void AddShow(const char *classPrefix, const char *plainClass, const char *nameSuffix, const FishBorn &fish)
	{
		// Kind 1302 with the prefix "Rivu.GameEffectFish" looks for the class
		// "Rivu.GameEffectFish1302". A renamed class is no longer found, and its fish quietly gets
		// the plain one.
		const Text number = to_string(fish.fishResId);
		const Class *kind = Class::ByName(classPrefix + number);
		if(!kind)
			kind = Class::ByName(plainClass);
		if(!kind || !GameEffect::inst)
			return;
		Ref<Component> added = GameEffect::inst->AddEffect(number + nameSuffix)->Add(*kind);
		// A class that isn't a FishShow is still added to the node, but gets no Begin and so
		// doesn't learn which fish it belongs to.
		if(auto *show = dynamic_cast<FishShow *>(added.Get()))
			show->Begin(fish);
	}
}

bool GameEffectFish::HasDieEffect(int code) { return DieEffects().contains(code); }

void GameEffectFish::OnEventFishNew(const FishBorn &born)
{
	// The event is shared with other listeners, so the mapped kind goes into a copy. The row, the
	// class name and the show then all use the same number.
	FishBorn fish = born;
	fish.fishResId = Utils::GetFishResId(fish.fishResId);
	if(Config::fishes.Get(fish.fishResId, &Config::Fish::show))
		AddShow("Rivu.GameEffectFish", "Rivu.GameEffectBossBase", "_effect", fish);
}

void GameEffectFish::OnEventSpecialFishEnter(const SpecialFishComing &fish)
{
	const int kind = Utils::GetFishResId(fish.fishResId);
	const PlayerInfo *me = Game::players.Me();
	const Text machineId = to_string(Game::RoomKind());
	const int multiple = me ? me->curWeapon().multiple : 0;
	// Reported for each fish that comes this way, announced or not. Before the player's own entry
	// is there, the bet is 0.
	BI::Report(SPECIAL_FISH_COMING, {{"machine_id", machineId}, {"room_id", Game::roomId()}, {"spin_bet", multiple}, {"fish_id", kind}});
	if(Config::fishes.Get(kind, &Config::Fish::isAnnounced))
		AddShow("Rivu.GameEffectEnter", "Rivu.GameEffectEnter", "_enterEffect", {.fishId = fish.fishId, .fishResId = kind});
}

void GameEffectFish::OnEventFishBodyExplode(const SharedList<Vec2> &points)
{
	if(!GameEffect::inst)
		return;
	for(Vec2 point : points)
		GameEffect::inst->Coin_Particle(node->ToLocal(point).Flat(), 1);
}

void GameEffectFish::PlayDieEffects(int fishId, int seatId)
{
	Ref<FishView> fish = GameView::GetFishByFishId(fishId);
	Obj<Config::Fish> row = fish ? Config::GetFish(fish->fishResId) : nullptr;
	// Must stand before the places are read below, which are dereferenced without a test and need
	// the fish on the table.
	if(!row || !GameEffect::inst || fish->StaysHidden(seatId))
		return;

	GameEffect &effects = *GameEffect::inst;
	// A coin explosion starts from the fish itself, so it also gets the way from there to the
	// place where this seat's catch is shown. Effects at a point get that place directly.
	const Vec2 at = *GameView::GetCatchPosUI(fishId, seatId), way = at - *GameView::GetFishPosUI(fishId);
	const float scale = WinPresentation::ScaleFor(seatId);

	// Effects play in the order of the row. A code that the map doesn't know is passed over, and
	// the others still play.
	for(int code : row->dieEffect) {
		auto effect = DieEffects().find(code);
		// Coins that fly over the whole table are for the player's own catch.
		if(effect == DieEffects().end() || (code == DieEffect::GOLD_EXPLODE && Game::IsOthersSeat(seatId)))
			continue;
		// The first star takes the member pointer out of the variant, the second belongs to the
		// call. The last branch assumes a CoinEffect, and get throws for anything else, so a fifth
		// shape needs a branch of its own above it.
		if(auto *forFish = get_if<FishEffect>(&effect->second))
			(effects.**forFish)(fish);
		else if(auto *atPoint = get_if<PointEffect>(&effect->second))
			(effects.**atPoint)(at, scale);
		else if(auto *forTable = get_if<TableEffect>(&effect->second))
			(effects.**forTable)();
		else
			get<CoinEffect>(effect->second)(fish, {.delay = 1, .scale = scale, .seatId = seatId, .offset = way});
	}
}

REFLECT(GameEffectFish, Component)
{
	HEARS(FishBorn, OnEventFishNew);
	HEARS(SpecialFishComing, OnEventSpecialFishEnter);
	HEARS(FishCaught, OnEventFishCatch);
	HEARS(FishExploded, OnFishExploded);
	// A drill's catch is taken as a FishCaught, so both play the same death effects.
	HEARS(CaughtByDrill, OnEventFishCatch);
	ON_EVENT("fish_body_explode", OnEventFishBodyExplode);
}
}
