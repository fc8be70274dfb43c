/*
 * Plays a summons in two steps that are linked by the path. OnSummon sends the light to the path's
 * start and notes path and seat; OnFishNew takes the first note with the born fish's path, and
 * opens the gate behind that fish.
 */
#include "SkillSummon.h"

#include "GameEffect.h"
#include "WinPresentation.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/fishes/Path.h"
#include "client/fish/places/PassingPanels.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/Track.h"

using namespace std;

namespace Rivu {
void SkillSummon::OnSummon(const FishSummoned &summoned)
{
	const vector<Track::Wave> *waves = Track::GetWaves(summoned.groupId);
	// Only the first wave counts. Without waves or a path nothing is noted, so the later birth
	// passes without a gate.
	const Path *path = waves && !waves->empty() ? Path::Get(waves->front().pathId) : nullptr;
	if(!path || !GameEffect::inst)
		return;
	const Vec2 from = Position::GetSeatPositionUI(Position::GetRelativeSeat(summoned.seatId));
	const Vec2 to = Position::View2UI(Position::ConvertPtView(Position::Design2View(path->SpotAt(0)->at)));
	GameEffect::inst->Summon(from, to, WinPresentation::ScaleFor(summoned.seatId));
	KeepPlaceFree(to);
	summonPathList.push_back({.pathId = waves->front().pathId, .seatId = summoned.seatId});
}

// Until the fish has greeted the player, no sum lies on it and no other fish stands before it.
void SkillSummon::KeepPlaceFree(Vec2 at)
{
	constexpr Vec2 SIZE{340, 230};
	constexpr float SECONDS = 4;
	// The empty node owns the reserved panel place and the hiding of fish below, and goes after
	// the same 4 seconds.
	const Ref<Node> place = NewNode("summoned", GameEffect::inst->node);
	PassingPanels::OutdateAt(at, SIZE);
	PassingPanels::Add({.owner = place, .at = at, .size = SIZE}, SECONDS, true);
	GameView::HideBelow(place, SIZE);
	Destroy(place, SECONDS);
}

void SkillSummon::OnFishNew(const FishBorn &born)
{
	constexpr float UNITS_PER_POINT = 0.01f, BEHIND_ALL_FISH = 150, GATE_SECONDS = 3;
	const auto summoned = ranges::find(summonPathList, born.pathId, &Summoned::pathId);
	if(summoned == summonPathList.end())
		return;
	// Read before the erase, which makes the iterator invalid. A seat scale of 1 gives a gate of
	// 0.01 in the fish's units.
	const float scale = WinPresentation::ScaleFor(summoned->seatId) * UNITS_PER_POINT;
	// Each summons serves one birth, even if the fish is not found below; later fish on this path
	// come without a gate.
	summonPathList.erase(summoned);
	Ref<FishView> fish = GameView::GetFishByFishId(born.fishId);
	if(!fish)
		return;
	fish->SummonAppare();
	// Behind the fish, so that the light does not bleach them.
	if(Ref<Node> gate = Asset::LoadPrefab(fish->node->Parent(), "effect", "e_zhaohuan_hit")) {
		gate->localPos = {fish->node->localPos.x, fish->node->localPos.y, BEHIND_ALL_FISH};
		gate->localScale = {scale, scale, 1};
		Destroy(gate, GATE_SECONDS);
	}
}

REFLECT(SkillSummon, Component)
{
	HEARS(FishSummoned, OnSummon);
	HEARS(FishBorn, OnFishNew);
}
}
