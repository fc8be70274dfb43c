/*
 * Keeps a list of panels with their end times and answers which ones stand where. Entries are not
 * dropped when their time is over, but at the next Add, so the queries that depend on time check
 * it themselves. Outdating only sets a mark, which the owner can ask for.
 */
#include "PassingPanels.h"

#include "client/View.h"
#include "client/core/PerPlayer.h"

using namespace std;

namespace Rivu {
namespace {
	struct PassingPanel : PassingPanels::Panel {
		double endTime;
		bool isOutdated = false;
	};

	PerPlayer<vector<PassingPanel>> passing;
}

void PassingPanels::Add(const TableSpot &spot, float seconds, bool isOwn)
{
	// Also drops the owner's earlier entry, so a node has one place at most, and its new one
	// starts without the outdated mark.
	erase_if(passing,
		[&](const PassingPanel &other) { return !other.spot.owner || other.spot.owner == spot.owner || other.endTime < Time::GameTime(); });
	passing.push_back({{.spot = spot, .isOwn = isOwn}, Time::GameTime() + double(seconds)});
}

void PassingPanels::Remove(Ref<Node> owner)
{
	erase_if(passing, [&](const PassingPanel &panel) { return panel.spot.owner == owner; });
}

float PassingPanels::CoveredArea(Vec2 at, Vec2 size, Among among)
{
	float covered = 0;
	for(const PassingPanel &panel : passing) {
		// Outdated panels still count here until they are removed or their time ends, unlike in
		// Shown.
		const bool isShown = panel.spot.owner && panel.endTime > Time::GameTime();
		if(isShown && (panel.isOwn || among == ALL))
			covered += panel.spot.CoveredArea(at, size);
	}
	return covered;
}

vector<TableSpot> PassingPanels::Shown()
{
	vector<TableSpot> shown;
	for(const PassingPanel &panel : passing) {
		if(panel.spot.owner && !panel.isOutdated && panel.endTime > Time::GameTime())
			shown.push_back(panel.spot);
	}
	return shown;
}

optional<PassingPanels::Panel> PassingPanels::Find(Ref<Node> owner)
{
	// The end time is not checked, so an expired panel can still be found.
	auto panel = ranges::find(passing, owner, [](const PassingPanel &other) { return other.spot.owner; });
	return panel == passing.end() ? nullopt : optional<Panel>(*panel);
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
	// A mark set earlier stays, even if the panel lies outside this rectangle.
	for(PassingPanel &panel : passing)
		panel.isOutdated |= panel.spot.CoveredArea(at, size) > 0;
}
}
