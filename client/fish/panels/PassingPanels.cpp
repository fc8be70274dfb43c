/*
 * Finds places for panels that show for a short time, so that they cover little of the faces and
 * of each other. Place searches a grid around the wished point and records its choice in passing,
 * against which later panels are measured. IsOvertaken and IsOutdated answer from the same list
 * whether a panel has lost its place. Expired entries are swept out only by the next Place.
 */
#include "PassingPanels.h"

#include "PerPlayer.h"
#include "Position.h"
#include "Screen.h"
#include "TableFaces.h"
#include "TableStage.h"
#include "TouchEngine.h"
#include "UI.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	struct PassingPanel {
		TableSpot spot;
		// In game time. After it, CoveredArea skips the entry and Place drops it.
		double endTime;
		bool isOwn, isOutdated = false;
	};

	PerPlayer<vector<PassingPanel>> passing;

	// The offsets of a grid around a point, the nearest first.
	vector<Vec2> OffsetsByDistance()
	{
		// 69 by 37 points, which reach 1020 to each side and 540 up and down.
		constexpr int COLUMNS = 34, ROWS = 18;
		constexpr float STEP = 30;
		vector<Vec2> offsets;
		for(int x = -COLUMNS; x <= COLUMNS; ++x) {
			for(int y = -ROWS; y <= ROWS; ++y)
				offsets.push_back({float(x) * STEP, float(y) * STEP});
		}
		// Stable, so that points equally far away keep the order of the loops and the choice is
		// repeatable.
		ranges::stable_sort(offsets, {}, &Vec2::Length);
		return offsets;
	}

	// The task banner above the middle, and the cannons and purses at the edge. While the stage is free, the upgrade button and the
	// prize pool come out at the lower right.
	vector<TableSpot> FixedPanels()
	{
		constexpr Vec2 CANNON{150, 230}, PURSE{182, 90}, UPGRADE{274, 210}, BANNER{330, 90};
		constexpr float UPGRADE_Y = -125;

		const Vec2 half = Position::SizeUI() * 0.5f;
		// Spots are given by their centre: half the banner's height below the upper edge puts it
		// flush with that edge.
		vector<TableSpot> fixed{{.at = {0, half.y - BANNER.y / 2}, .size = BANNER}};
		if(TableStage::IsFree())
			fixed.push_back({.at = {half.x - UPGRADE.x / 2, UPGRADE_Y}, .size = UPGRADE});
		for(Position::RelativeSeat relativeSeat : Position::ALL_SEATS) {
			fixed.push_back({.at = Position::GetSeatPositionUI(relativeSeat), .size = CANNON});
			fixed.push_back({.at = Position::GetPropertyPositionUI(relativeSeat), .size = PURSE});
		}
		return fixed;
	}

	// The nearest place that covers least, clear of buttons and fixed panels.
	Vec2 NearestPlace(Vec2 at, Vec2 size, const function<float(Vec2)> &coveredAt)
	{
		// Sorted once, as the offsets are the same for every panel.
		static const vector<Vec2> OFFSETS = OffsetsByDistance();
		const vector<TableSpot> fixed = FixedPanels();
		auto isOnPanel = [&](Vec2 point) {
			return ranges::any_of(fixed, [&](const TableSpot &panel) { return panel.CoveredArea(point, size) > 0; });
		};

		const vector<Rect> pressed = Touch::BoxesAbove([](const Component &c) { return dynamic_cast<const TouchEngine *>(&c); });
		auto isOnTable = [&](Vec2 point) {
			// The boxes are in screen coordinates, so the panel's corners are converted before
			// they are compared.
			Vec2 from = Position::UI2Screen(point - size * 0.5f), to = Position::UI2Screen(point + size * 0.5f);
			const Rect panel{from.x, from.y, to.x, to.y};
			return ranges::none_of(pressed, [&](const Rect &box) { return box.Overlaps(panel); });
		};

		// How far the centre may go from the middle: a panel 200 wide on a surface of 1280 has 540
		// to each side, less what is covered at the edges.
		const Vec2 room = (Position::SizeUI() - size) * 0.5f;
		const float left = Screen::covered.left - room.x, right = room.x - Screen::covered.right;
		at = {clamp(at.x, left, right), clamp(at.y, -room.y, room.y)};

		// Stays the answer if no point of the grid qualifies.
		Vec2 freest = at;
		float leastCovered = numeric_limits<float>::max();
		for(Vec2 offset : OFFSETS) {
			const Vec2 point = at + offset;
			const bool isOutside = point.x < left || point.x > right || abs(point.y) > room.y;
			if(isOutside || isOnPanel(point))
				continue;
			// Only a smaller area wins, so among equals the nearest point is kept.
			if(float covered = coveredAt(point); covered < leastCovered && isOnTable(point)) {
				freest = point;
				leastCovered = covered;
			}
			// Nothing can cover less than zero, and the points still to come are no nearer.
			if(leastCovered == 0)
				break;
		}

		return freest;
	}
}

Vec2 PassingPanels::Place(Ref<Node> owner, Vec2 at, Vec2 size, float seconds, bool isOwn, const CoveredAt &fixedCoveredAt)
{
	// Panels that stay count for more than those that pass.
	constexpr float WEIGHT_OF_FIXED = 4;
	// The owner's former entry goes as well, or a panel placed again would avoid itself.
	erase_if(passing,
		[&](const PassingPanel &other) { return !other.spot.owner || other.spot.owner == owner || other.endTime < Time::GameTime(); });

	const Vec2 chosen = NearestPlace(at, size, [&](Vec2 point) {
		// An area of 100 counts as 400 here, and as 100 on a passing panel.
		float covered = fixedCoveredAt(point, size) * WEIGHT_OF_FIXED;
		for(const TableSpot &face : TableFaces::InShows())
			covered += face.CoveredArea(point, size) * WEIGHT_OF_FIXED;
		for(const PassingPanel &other : passing) {
			// The player's own panels avoid only each other; those of others avoid all.
			if(other.isOwn || !isOwn)
				covered += other.spot.CoveredArea(point, size);
		}
		return covered;
	});
	passing.push_back({
		.spot = {.owner = owner, .at = chosen, .size = size},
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
	constexpr float COVERED_PART = 0.3f;
	// An owner without an entry has no place to lose.
	auto own = ranges::find(passing, owner, [](const PassingPanel &panel) { return panel.spot.owner; });
	if(own == passing.end())
		return false;

	const TableSpot &spot = own->spot;
	// For a panel of 200 by 100, a face has to cover more than 6,000 of its 20,000. Faces are
	// judged one by one, not added up.
	auto covers = [&](const TableSpot &face) { return face.CoveredArea(spot.at, spot.size) > spot.size.x * spot.size.y * COVERED_PART; };
	if(ranges::any_of(TableFaces::Bosses(), covers) || ranges::any_of(TableFaces::InShows(), covers))
		return true;
	// A panel of another player yields as soon as an own one touches it; an own panel yields only
	// to faces.
	return !own->isOwn && ranges::any_of(passing, [&](const PassingPanel &other) {
		return other.isOwn && other.spot.owner && other.spot.CoveredArea(spot.at, spot.size) > 0;
	});
}

// The mark belongs to the entry, so placing the panel again clears it.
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
	// A mark set earlier stays, even if this area misses the panel.
	for(PassingPanel &panel : passing)
		panel.isOutdated |= panel.spot.CoveredArea(at, size) > 0;
}
}
