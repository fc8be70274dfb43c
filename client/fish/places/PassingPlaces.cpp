#include "PassingPlaces.h"

#include "FocusAreas.h"
#include "OwnWins.h"
#include "PassingPanels.h"
#include "TableStage.h"
#include "WinPanelPlaces.h"
#include "client/View.h"
#include "client/fish/play/TouchEngine.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEdge.h"
#include "client/ui/windows/UI.h"
#include "engine/system/Screen.h"

using namespace std;

namespace Rivu {
namespace {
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

	// The task banner above the middle with the button that folds it, and the cannons and balances at the edge. While the stage is free,
	// the upgrade button and the prize pool come out at the lower right, and the row of skills comes back. What the player has won stands
	// at nobody else's balance.
	vector<TableSpot> FixedPanels(bool isOwn)
	{
		constexpr Vec2 CANNON_SIZE{150, 230}, BALANCE_SIZE{182, 90}, BANNER_SIZE{330, 122}, SKILLS_SIZE{230, 78};
		constexpr float SKILLS_X = 30;
		constexpr float UPGRADE_Y = -125;
		// The coins and diamonds that have just arrived are counted over the player's own balance.
		constexpr float GAIN_HEIGHT = 70, OTHERS_GAIN_HEIGHT = 36;

		const Vec2 half = Position::SizeUI() * 0.5f;
		vector<TableSpot> fixed{{.at = {0, half.y - BANNER_SIZE.y / 2}, .size = BANNER_SIZE}};
		if(TableStage::IsFree()) {
			fixed.push_back({.at = {SKILLS_X, SKILLS_SIZE.y / 2 - half.y}, .size = SKILLS_SIZE});
			fixed.push_back({.at = {half.x - Screen::Margins().right - TableEdge::UPGRADE_SIZE.x / 2, UPGRADE_Y},
				.size = TableEdge::UPGRADE_SIZE});
		}
		for(Position::RelativeSeat relativeSeat : Position::ALL_SEATS) {
			fixed.push_back({.at = Position::GetSeatPositionUI(relativeSeat), .size = CANNON_SIZE});
			fixed.push_back({.at = Position::GetPropertyPositionUI(relativeSeat), .size = BALANCE_SIZE});
			const bool isOwnSeat = relativeSeat == Position::GetOwnRelativeSeat();
			if(isOwn || isOwnSeat) {
				const float height = isOwnSeat ? GAIN_HEIGHT : OTHERS_GAIN_HEIGHT;
				const Vec2 toGain = Position::Inward(relativeSeat) * (BALANCE_SIZE.y + height) * 0.5f;
				fixed.push_back({.at = Position::GetPropertyPositionUI(relativeSeat) + toGain, .size = {BALANCE_SIZE.x, height}});
			}
		}
		return fixed;
	}

	// The area that a panel would cover of the outer columns of buttons. They make way for a boss, and may come back at any moment.
	float CoveredColumnArea(Vec2 at, Vec2 size)
	{
		const Vec2 column{TableEdge::COLUMN_WIDTH, Position::SizeUI().y};
		const float x = (Position::SizeUI().x - column.x) / 2;
		return TableSpot{.at = {-x, 0}, .size = column}.CoveredArea(at, size) +
			TableSpot{.at = {x, 0}, .size = column}.CoveredArea(at, size);
	}

	// The nearest place that covers least, clear of buttons and fixed panels.
	Vec2 NearestPlace(Vec2 at, Vec2 size, bool isOwn, const function<float(Vec2)> &coveredAt)
	{
		// Nothing is squeezed in between two of them.
		constexpr Vec2 GAP_TO_BUTTONS{24, 24};
		static const vector<Vec2> OFFSETS = OffsetsByDistance();
		const vector<TableSpot> fixed = FixedPanels(isOwn);
		auto isOnPanel = [&](Vec2 point) {
			return ranges::any_of(fixed, [&](const TableSpot &panel) { return panel.CoveredArea(point, size) > 0; });
		};

		vector<Rect> pressed = Touch::BoxesAbove([](const Component &c) { return dynamic_cast<const TouchEngine *>(&c); });
		// A window that covers the whole table may be gone in a moment.
		const Vec2 screen = Screen::Pixels();
		erase_if(pressed, [=](const Rect &box) { return box.right - box.left >= screen.x && box.top - box.bottom >= screen.y; });
		auto isOnTable = [&](Vec2 point) {
			const Vec2 from = Position::UI2Screen(point - size * 0.5f - GAP_TO_BUTTONS);
			const Vec2 to = Position::UI2Screen(point + size * 0.5f + GAP_TO_BUTTONS);
			const Rect panel{from.x, from.y, to.x, to.y};
			return ranges::none_of(pressed, [&](const Rect &box) { return box.Overlaps(panel); });
		};

		const Vec2 reach = (Position::SizeUI() - size) * 0.5f;
		const float left = Screen::Margins().left - reach.x, right = reach.x - Screen::Margins().right;
		at = {clamp(at.x, left, right), clamp(at.y, -reach.y, reach.y)};

		auto find = [&](auto mayStandAt) {
			optional<Vec2> bestPoint;
			float leastCovered = numeric_limits<float>::max();
			for(Vec2 offset : OFFSETS) {
				const Vec2 point = at + offset;
				const bool isOutside = point.x < left || point.x > right || abs(point.y) > reach.y;
				if(isOutside || isOnPanel(point))
					continue;
				if(float covered = coveredAt(point); covered < leastCovered && mayStandAt(point)) {
					bestPoint = point;
					leastCovered = covered;
				}
				if(leastCovered == 0)
					break;
			}
			return bestPoint;
		};

		const optional<Vec2> free = find(isOnTable);
		return free ? *free : find([](Vec2) { return true; }).value_or(at);
	}
}

Vec2 PassingPlaces::Take(const TableSpot &wanted, float seconds, bool isOwn)
{
	// How much more it counts to cover a boss or a panel that stays, and the player's amounts or a show's picture, than others' amounts.
	constexpr float WEIGHT_OF_FIXED = 8, WEIGHT_OF_OWN = 4;
	constexpr float WEIGHT_OF_COLUMNS = 0.02f;
	// Small fish hide below: nobody goes far to spare them, or moves for them later.
	constexpr float WEIGHT_OF_SMALL_FISH = 0.0001f, MAX_DISTANCE = 90, SAME_PLACE = 20;
	// Clear of what sticks out of a fish: claws, a bomb.
	const Vec2 besideFish = wanted.size + Vec2{30, 36};
	const optional<PassingPanels::Panel> before = PassingPanels::Find(wanted.owner);
	PassingPanels::Remove(wanted.owner);
	auto coveredSmallFish = [&](Vec2 point) {
		const float area = wanted.size.x * wanted.size.y;
		if(before && (before->spot.at - point).Length() < SAME_PLACE)
			return 0.f;
		return (point - wanted.at).Length() < MAX_DISTANCE ? min(FocusAreas::CoveredSmallFishArea(point, wanted.size), area) : area;
	};

	TableSpot chosen = wanted;
	chosen.at = NearestPlace(wanted.at, wanted.size, isOwn, [&](Vec2 point) {
		const float columns = WEIGHT_OF_COLUMNS * CoveredColumnArea(point, wanted.size);
		const float fixed = WinPanelPlaces::CoveredArea(point, wanted.size);
		const float aroundBosses = FocusAreas::CoveredAreaAroundBosses(point, wanted.size);
		const float pictures = FocusAreas::CoveredPictureArea(point, wanted.size);
		const float own = PassingPanels::CoveredArea(point, wanted.size, PassingPanels::OWN);
		const float others = isOwn ? 0 : PassingPanels::CoveredArea(point, wanted.size) - own;
		// The player shoots at great fish: sums stand beside them.
		const float greatFish = FocusAreas::CoveredGreatFishWay(point, besideFish);
		return columns + aroundBosses + fixed * WEIGHT_OF_FIXED + (pictures + own) * WEIGHT_OF_OWN + others + greatFish +
			WEIGHT_OF_SMALL_FISH * coveredSmallFish(point);
	});
	PassingPanels::Add(chosen, seconds, isOwn);
	return chosen.at;
}

optional<Vec2> PassingPlaces::TakeNear(const TableSpot &wanted, float seconds, bool isOwn)
{
	constexpr float MAX_DISTANCE = 90;
	const Vec2 chosen = Take(wanted, seconds, isOwn);
	if((chosen - wanted.at).Length() < MAX_DISTANCE)
		return chosen;
	PassingPanels::Remove(wanted.owner);
	return nullopt;
}

bool PassingPlaces::IsOvertaken(Ref<Node> owner)
{
	constexpr float MAX_COVERED_RATIO = 0.2f;
	const optional<PassingPanels::Panel> panel = PassingPanels::Find(owner);
	if(!panel)
		return false;
	const TableSpot &spot = panel->spot;
	auto covers = [&](const TableSpot &area) {
		return area.CoveredArea(spot.at, spot.size) > spot.size.x * spot.size.y * MAX_COVERED_RATIO;
	};
	if(ranges::any_of(FocusAreas::Bosses(), covers) || ranges::any_of(FocusAreas::PicturesInShows(), covers))
		return true;
	// An own amount only goes when a greater sum comes over it, such as that of a boss who swims.
	constexpr float MAX_COVERED_OWN_RATIO = 0.06f;
	if(panel->isOwn)
		return WinPanelPlaces::CoveredOwnArea(spot.at, spot.size) > spot.size.x * spot.size.y * MAX_COVERED_OWN_RATIO;
	// A great fish keeps his whole head.
	constexpr float MAX_COVERED_FISH_RATIO = 0.05f;
	return OwnWins::CoveredArea(spot.at, spot.size) > 0 || FocusAreas::IsGreatFishAt(spot.at, spot.size, MAX_COVERED_FISH_RATIO);
}
}
