#include "PassingPanels.h"

#include "FocusAreas.h"
#include "client/View.h"
#include "client/core/PerPlayer.h"

using namespace std;

namespace Rivu {
namespace {
	struct PassingPanel {
		TableSpot spot;
		double endTime;
		bool isOwn, isOutdated = false;
	};

	PerPlayer<vector<PassingPanel>> passing;
}

void PassingPanels::Add(const TableSpot &spot, float seconds, bool isOwn)
{
	erase_if(passing,
		[&](const PassingPanel &other) { return !other.spot.owner || other.spot.owner == spot.owner || other.endTime < Time::GameTime(); });
	passing.push_back({.spot = spot, .endTime = Time::GameTime() + double(seconds), .isOwn = isOwn});
}

void PassingPanels::Remove(Ref<Node> owner)
{
	erase_if(passing, [&](const PassingPanel &panel) { return panel.spot.owner == owner; });
}

float PassingPanels::CoveredArea(Vec2 at, Vec2 size, Among among)
{
	float covered = 0;
	for(const PassingPanel &panel : passing) {
		const bool isShown = panel.spot.owner && panel.endTime > Time::GameTime();
		if(isShown && (panel.isOwn || among == ALL))
			covered += panel.spot.CoveredArea(at, size);
	}
	return covered;
}

bool PassingPanels::IsOvertaken(Ref<Node> owner)
{
	constexpr float MAX_COVERED_RATIO = 0.3f;
	auto panel = ranges::find(passing, owner, [](const PassingPanel &other) { return other.spot.owner; });
	if(panel == passing.end())
		return false;

	const TableSpot &spot = panel->spot;
	auto covers = [&](const TableSpot &area) {
		return area.CoveredArea(spot.at, spot.size) > spot.size.x * spot.size.y * MAX_COVERED_RATIO;
	};
	if(ranges::any_of(FocusAreas::Bosses(), covers) || ranges::any_of(FocusAreas::PicturesInShows(), covers))
		return true;
	return !panel->isOwn && ranges::any_of(passing, [&](const PassingPanel &other) {
		return other.isOwn && other.spot.owner && other.spot.CoveredArea(spot.at, spot.size) > 0;
	});
}

bool PassingPanels::IsOutdated(Ref<Node> owner)
{
	return ranges::any_of(passing, [&](const PassingPanel &panel) { return panel.isOutdated && panel.spot.owner == owner; });
}

void PassingPanels::OutdateAll()
{
	for(PassingPanel &panel : passing)
		panel.isOutdated = true;
}

void PassingPanels::OutdateAt(Vec2 at, Vec2 size)
{
	for(PassingPanel &panel : passing)
		panel.isOutdated |= panel.spot.CoveredArea(at, size) > 0;
}
}
