#include "PassingPanels.h"

#include "FocusAreas.h"
#include "TableStage.h"
#include "client/View.h"
#include "client/core/PerPlayer.h"
#include "client/fish/play/TouchEngine.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEdge.h"
#include "client/ui/windows/UI.h"
#include "engine/system/Screen.h"

using namespace std;

namespace Rivu {
namespace {
	struct PassingPanel {
		TableSpot spot;
		double endTime;
		bool isOwn, isOutdated = false;
	};

	PerPlayer<vector<PassingPanel>> passing;

	// The offsets of a grid around a point, the nearest first.
	vector<Vec2> OffsetsByDistance()
	{
		constexpr int COLUMNS = 34, ROWS = 18;
		constexpr float GRID_STEP = 30;
		vector<Vec2> offsets;
		for(int x = -COLUMNS; x <= COLUMNS; ++x) {
			for(int y = -ROWS; y <= ROWS; ++y)
				offsets.push_back({float(x) * GRID_STEP, float(y) * GRID_STEP});
		}
		ranges::stable_sort(offsets, {}, &Vec2::Length);
		return offsets;
	}

	// The task banner above the middle, and the cannons and balances at the edge. While the stage is free, the upgrade button and the
	// prize pool come out at the lower right.
	vector<TableSpot> FixedPanels()
	{
		constexpr Vec2 CANNON_SIZE{150, 230}, BALANCE_SIZE{182, 90}, BANNER_SIZE{330, 90};
		constexpr float UPGRADE_Y = -125;
		// The coins that have just arrived are counted over the player's own balance.
		constexpr float GAIN_HEIGHT = 32;

		const Vec2 half = Position::SizeUI() * 0.5f;
		vector<TableSpot> fixed{{.at = {0, half.y - BANNER_SIZE.y / 2}, .size = BANNER_SIZE}};
		if(TableStage::IsFree())
			fixed.push_back({.at = {half.x - TableEdge::UPGRADE_SIZE.x / 2, UPGRADE_Y}, .size = TableEdge::UPGRADE_SIZE});
		for(Position::RelativeSeat relativeSeat : Position::ALL_SEATS) {
			fixed.push_back({.at = Position::GetSeatPositionUI(relativeSeat), .size = CANNON_SIZE});
			fixed.push_back({.at = Position::GetPropertyPositionUI(relativeSeat), .size = BALANCE_SIZE});
		}
		const Position::RelativeSeat own = Position::GetOwnRelativeSeat();
		const Vec2 toGain = Position::Inward(own) * (BALANCE_SIZE.y + GAIN_HEIGHT) * 0.5f;
		fixed.push_back({.at = Position::GetPropertyPositionUI(own) + toGain, .size = {BALANCE_SIZE.x, GAIN_HEIGHT}});
		return fixed;
	}

	// The nearest place that covers least, clear of buttons and fixed panels.
	Vec2 NearestPlace(Vec2 at, Vec2 size, const function<float(Vec2)> &coveredAt)
	{
		static const vector<Vec2> OFFSETS = OffsetsByDistance();
		const vector<TableSpot> fixed = FixedPanels();
		auto isOnPanel = [&](Vec2 point) {
			return ranges::any_of(fixed, [&](const TableSpot &panel) { return panel.CoveredArea(point, size) > 0; });
		};

		const vector<Rect> pressed = Touch::BoxesAbove([](const Component &c) { return dynamic_cast<const TouchEngine *>(&c); });
		auto isOnTable = [&](Vec2 point) {
			const Vec2 from = Position::UI2Screen(point - size * 0.5f);
			const Vec2 to = Position::UI2Screen(point + size * 0.5f);
			const Rect panel{from.x, from.y, to.x, to.y};
			return ranges::none_of(pressed, [&](const Rect &box) { return box.Overlaps(panel); });
		};

		const Vec2 reach = (Position::SizeUI() - size) * 0.5f;
		const float left = Screen::Margins().left - reach.x, right = reach.x - Screen::Margins().right;
		at = {clamp(at.x, left, right), clamp(at.y, -reach.y, reach.y)};

		Vec2 bestPoint = at;
		float leastCovered = numeric_limits<float>::max();

		for(Vec2 offset : OFFSETS) {
			const Vec2 point = at + offset;
			const bool isOutside = point.x < left || point.x > right || abs(point.y) > reach.y;
			if(isOutside || isOnPanel(point))
				continue;
			if(float covered = coveredAt(point); covered < leastCovered && isOnTable(point)) {
				bestPoint = point;
				leastCovered = covered;
			}
			if(leastCovered == 0)
				break;
		}

		return bestPoint;
	}
}

Vec2 PassingPanels::Place(const TableSpot &wanted, float seconds, bool isOwn, const CoveredAt &fixedCoveredAt)
{
	// How much more it counts to cover a panel that stays than one that passes.
	constexpr float WEIGHT_OF_FIXED = 4;
	erase_if(passing, [&](const PassingPanel &other) {
		return !other.spot.owner || other.spot.owner == wanted.owner || other.endTime < Time::GameTime();
	});

	const Vec2 size = wanted.size;
	const Vec2 chosen = NearestPlace(wanted.at, size, [&](Vec2 point) {
		float covered = fixedCoveredAt(point, size) * WEIGHT_OF_FIXED;
		for(const TableSpot &area : FocusAreas::PicturesInShows())
			covered += area.CoveredArea(point, size) * WEIGHT_OF_FIXED;
		for(const PassingPanel &other : passing) {
			if(other.isOwn || !isOwn)
				covered += other.spot.CoveredArea(point, size);
		}
		return covered;
	});

	passing.push_back({
		.spot = {.owner = wanted.owner, .at = chosen, .size = size},
		.endTime = Time::GameTime() + double(seconds),
		.isOwn = isOwn,
	});
	return chosen;
}

void PassingPanels::Remove(Ref<Node> owner)
{
	erase_if(passing, [&](const PassingPanel &panel) { return panel.spot.owner == owner; });
}

float PassingPanels::CoveredArea(Vec2 at, Vec2 size)
{
	float covered = 0;
	for(const PassingPanel &panel : passing) {
		if(panel.spot.owner && panel.endTime > Time::GameTime())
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
