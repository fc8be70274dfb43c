// Finds the fish on the table: a part of GameView.
#include "GameView.h"

#include "client/core/FishKind.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEdge.h"
#include "client/tables/FishTables.h"

using namespace std;

namespace Rivu {
namespace {
	// The player's golden pig comes to where his reels will appear.
	bool ComesToMiddle(const FishNode &fish, int seatId) { return fish.fishResId() == FishKind::GOLDEN_PIG && Game::IsOwnSeat(seatId); }
}

// Null stands both for an unknown id and for the time when there is no view, so the methods that
// build on this one need a single check.
Ref<FishNode> GameView::GetFish(int fishId)
{
	if(!inst)
		return nullptr;
	auto fish = inst->fishes.find(fishId);
	return fish == inst->fishes.end() ? nullptr : fish->second;
}

Ref<FishView> GameView::GetFishByFishId(int fishId)
{
	Ref<FishNode> fish = GetFish(fishId);
	return fish ? fish->view : nullptr;
}

optional<Vec2> GameView::GetFishPosUI(int fishId)
{
	Ref<FishNode> fish = GetFish(fishId);
	return fish ? optional(Position::View2UI(Position::ConvertPtView(fish->GetAnchor()))) : nullopt;
}

// A bonus fish, and the golden pig if the player's own seat caught him, gets the spot that
// CatchPlace works out. Any other fish is answered with its present position, and an unknown id
// with nullopt.
optional<Vec2> GameView::GetCatchPosUI(int fishId, int seatId)
{
	Ref<FishNode> fish = GetFish(fishId);
	const bool isBonus = fish && Config::fishes.Get(fish->fishResId(), &Config::Fish::fishType) == Config::Fish::BONUS;
	if(!isBonus && !(fish && ComesToMiddle(*fish, seatId)))
		return GetFishPosUI(fishId);
	// The fish was found, and GetFish finds none without inst, so inst can be used here unchecked.
	return Position::View2UI(Position::ConvertPtView(inst->CatchPlace(*fish, seatId)));
}

// The pig is tested first, so his fixed place holds whatever his type. Fish that are no bonus keep
// 84 percent of their distance from the middle before ClearPlace: (5, 2) becomes (4.2, 1.68).
// Bonus fish are placed in the player's view and converted back at the end.
Vec2 GameView::CatchPlace(const FishNode &fish, int seatId) const
{
	// Special fish stay near their weapons: they only go this part of the way to the middle.
	constexpr float DRIFT_RATIO = 0.16f;
	// Buttons and cannons take so much of each edge. The prize over the winner's cannon ends so far from the middle.
	constexpr Vec2 EDGE{1.8f, 0.9f};
	constexpr float PRIZE_DISTANCE = 1.2f;
	// How far a fish reaches that has grown, and turns over.
	constexpr float REACH_RATIO = 0.6f;
	// Above the middle, with room for his name.
	constexpr Vec2 PIG_PLACE_UI{0, 95};
	if(ComesToMiddle(fish, seatId))
		return Position::ConvertPtView(Position::UI2View(PIG_PLACE_UI));
	if(Config::fishes.Get(fish.fishResId(), &Config::Fish::fishType) != Config::Fish::BONUS)
		return ClearPlace(fish, fish.Pos() * (1 - DRIFT_RATIO));

	const float reach = fish.view->size * REACH_RATIO;
	const Vec2 free = Position::SizeView() * 0.5f - EDGE - Vec2{reach, reach};
	// A fish too large for the free area would give negative limits. At 0 it lands in the middle,
	// and clamp never gets a lower limit above its upper one.
	const float farthest = max(free.x, 0.f), highest = max(free.y, 0.f);
	const float away = Position::IsAtLeft(Position::GetRelativeSeat(seatId)) ? 1 : -1;
	const Vec2 at = Position::ConvertPtView(fish.Pos());
	// Multiplying by away mirrors x so that positive means the side opposite the winner, and the
	// second factor mirrors it back. With reach 2 and farthest 4, x must lie from 0.8 to 4: for a
	// winner at the left, a fish at -3 moves to 0.8, while for one at the right it stays at -3.
	Vec2 place{clamp(at.x * away, min(reach - PRIZE_DISTANCE, farthest), farthest) * away, clamp(at.y, -highest, highest)};
	// A second one keeps beside the first.
	for(const GreatCatch &other : greatCatches) {
		const float x = Position::ConvertPtView(other.place).x;
		// Only the horizontal distance counts. The fish moves past the other one towards the
		// middle, where there is more room: with reach 1 and the other at 3, it goes to 1.
		if(abs(place.x - x) < 2 * reach)
			place.x = clamp(x > 0 ? x - 2 * reach : x + 2 * reach, -farthest, farthest);
	}
	return Position::ConvertPtView(place);
}

vector<Ref<FishNode>> GameView::GetFishes()
{
	vector<Ref<FishNode>> found;
	if(!inst)
		return found;
	for(const auto &[id, fish] : inst->fishes)
		found.push_back(fish);
	return found;
}

vector<Ref<FishNode>> GameView::GetFishesInScreen()
{
	vector<Ref<FishNode>> found = GetFishes();
	erase_if(found, [](Ref<FishNode> fish) { return !fish->isInScreen(); });
	return found;
}

bool GameView::IsBossInScreen()
{
	auto isShownBoss = [](const auto &fish) { return fish.second->isInScreen() && Config::IsBoss(fish.second->fishResId()); };
	return inst && ranges::any_of(inst->fishes, isShownBoss);
}

// The anchor must keep half a fish more than the columns' width from each side. Hidden fish do not
// count as open, wherever they are.
bool GameView::IsInTheOpen(int fishId)
{
	constexpr float HALF_FISH = 50;
	constexpr Vec2 EDGES{TableEdge::BOTH_COLUMNS_WIDTH + HALF_FISH, 100};
	const Ref<FishNode> fish = GetFish(fishId);
	if(!fish || fish->view->IsHidden())
		return false;
	const Vec2 at = Position::View2UI(fish->GetAnchor()), open = Position::SizeUI() * 0.5f - EDGES;
	return abs(at.x) < open.x && abs(at.y) < open.y;
}

int GameView::GetBestFish()
{
	auto value = [](Ref<FishNode> fish) {
		// Pairs compare their first part first, so a fish in the open with score 10 beats a
		// covered one with score 100. The score decides only between fish that are equal in this.
		return pair(IsInTheOpen(fish->fishId()), Config::fishes.Get(fish->fishResId(), &Config::Fish::score));
	};
	const vector<Ref<FishNode>> seen = GetFishesInScreen();
	return seen.empty() ? 0 : (*ranges::max_element(seen, {}, value))->fishId();
}

int GameView::GetFishAtPosition(Vec2 viewPoint)
{
	const Vec2 point = Position::ConvertPtView(viewPoint);
	for(const FishNode *fish : FishFromTheTop()) {
		if(fish->CheckCollision(point))
			return fish->fishId();
	}
	return 0;
}

vector<int> GameView::GetFishAtLine(Vec2 from, Vec2 to, float width)
{
	vector<int> met;
	for(const FishNode *fish : FishFromTheTop()) {
		if(fish->CheckCollision(Position::ConvertPtView(from), Position::ConvertPtView(to), width))
			met.push_back(fish->fishId());
	}
	// The ids keep the order of FishFromTheTop, so the uppermost fish comes first.
	return met;
}

vector<int> GameView::GetFishesInRangeEvenly(Vec2 middle, float radius, float interval)
{
	if(!inst)
		return {};
	vector<Vec2> points;
	// The points form a square grid. Radius 100 and interval 50 give n = 4 and offsets of -100,
	// -50, 0 and 50 on each axis. An interval of 0 or less gives no points, and so no fish.
	const int n = interval > 0 ? int(2 * radius / interval) : 0;
	for(int i = 0; i < n; ++i) {
		for(int j = 0; j < n; ++j)
			points.push_back(Position::ConvertPtView(middle + Vec2{float(i - n / 2), float(j - n / 2)} * interval));
	}

	// CheckInRange takes the square of the range, here half an interval. A fish uses up the points
	// near it, so a crowd around one point yields one fish, and there are never more fish than
	// points.
	vector<int> found;
	for(const auto &[id, fish] : inst->fishes) {
		if(!Config::IsSmallFish(fish->fishResId()))
			continue;
		// Each point counts for a single fish.
		const auto nearPoints = erase_if(points, [&](Vec2 point) { return fish->CheckInRange(point, interval * interval / 4); });
		if(nearPoints > 0)
			found.push_back(id);
	}
	return found;
}

void GameView::StrikeFishes(Vec2 middle, float radius)
{
	// The loop runs over a list of its own, so it holds even if a struck fish leaves the table.
	for(const Ref<FishNode> &fish : GetFishesInScreen()) {
		if(fish->CheckInRange(Position::ConvertPtView(middle), radius * radius))
			fish->view->OnStruck();
	}
}

// The smallest z comes first. The pointers are borrowed from inst->fishes and own nothing, so use
// the list at once and do not keep it.
vector<const FishNode *> GameView::FishFromTheTop()
{
	vector<const FishNode *> sorted;
	if(!inst)
		return sorted;
	for(const auto &[id, fish] : inst->fishes)
		sorted.push_back(fish.Get());
	ranges::sort(sorted, {}, [](const FishNode *fish) { return fish->node->localPos.z; });
	return sorted;
}
}
