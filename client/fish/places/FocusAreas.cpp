/*
 * Measures how much of a given rectangle would lie over fish, bosses, catches and show pictures.
 * The finders turn fish and images into TableSpots in canvas coordinates, and SumOfCovered adds up
 * their overlaps with the rectangle. Most finders sit behind an AreasOfFrame, which searches at
 * the first question of a frame and answers later ones from the same list. ReleaseBossPlace edits
 * these lists directly, so later questions in that frame no longer see the boss. The sums serve to
 * compare places and may exceed the rectangle's own area.
 */
#include "FocusAreas.h"

#include "TableStage.h"
#include "client/View.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEdge.h"
#include "client/tables/FishTables.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace Rivu {
namespace {
	// The part of its box that a picture fills, and that of the box right around its body that a fish fills.
	constexpr float FILLED_RATIO = 0.75f, FISH_FILLED_RATIO = 0.85f;

	// Areas that are looked for once a frame, however many panels ask for them.
	class AreasOfFrame {
	public:
		explicit AreasOfFrame(vector<TableSpot> (*find)()) : find(find) {}

		vector<TableSpot> &Now()
		{
			// The list is kept as long as the game time stands still. A returned reference shows
			// new contents after the next search, so callers should not hold on to it across
			// frames.
			if(findTime != Time::GameTime()) {
				findTime = Time::GameTime();
				areas = find();
			}
			return areas;
		}

	private:
		vector<TableSpot> (*find)();
		vector<TableSpot> areas;
		double findTime = Time::NEVER;
	};

	vector<TableSpot> FindFish(bool (*isWanted)(int fishResId), const vector<Ref<FishNode>> &fishes = GameView::GetFishesInScreen())
	{
		vector<TableSpot> found;
		for(Ref<FishNode> fish : fishes) {
			// A fish in a show still counts while it is waiting.
			if(isWanted(fish->fishResId()) && (!fish->view->isInShow() || fish->isWaiting())) {
				TableSpot body = FocusAreas::BodyOf(*fish);
				body.size = body.size * FISH_FILLED_RATIO;
				found.push_back(body);
			}
		}
		return found;
	}

	// What the boss, who fills `body` of the screen now, will fill in so many seconds. None when he has left by then.
	optional<TableSpot> BodyIn(const FishNode &boss, TableSpot body, double seconds)
	{
		const optional<Vec2> moved = boss.PosIn(seconds);
		if(!moved)
			return nullopt;
		// Only the displacement is converted and added to the middle, which needs conversions
		// without a fixed offset. The size stays as it is now.
		body.at = body.at + Position::View2UI(Position::ConvertPtView(*moved - boss.Pos()));
		return body;
	}

	vector<TableSpot> FindBosses() { return FindFish(Config::IsBoss); }
	vector<TableSpot> FindBossesOnTheirWay() { return FindFish(Config::IsBoss, GameView::GetFishes()); }

	vector<TableSpot> FindSmallFish() { return FindFish(Config::IsSmallFish); }

	vector<TableSpot> FindGreatFish()
	{
		return FindFish([](int fishResId) { return !Config::IsSmallFish(fishResId); });
	}

	vector<TableSpot> FindGreatFishWays()
	{
		constexpr double READING_SECONDS = 2, STEP_SECONDS = 1;
		vector<TableSpot> ways;
		for(const TableSpot &fish : FindGreatFish()) {
			// Samples 0, 1 and 2 seconds, so a fish that stays put yields three equal spots and
			// weighs three times as much as in FindGreatFish. Moments at which it has left yield
			// none.
			for(double seconds = 0; seconds <= READING_SECONDS; seconds += STEP_SECONDS) {
				if(optional<TableSpot> body = BodyIn(*fish.owner->Get<FishNode>(), fish, seconds))
					ways.push_back(*body);
			}
		}
		return ways;
	}

	// What a picture of that size fills, however it is turned.
	TableSpot SpotOf(Ref<Node> picture, Vec2 size)
	{
		// The lower left corner as seen from the pivot: a pivot of (0.5, 0.5) and a size of 200 by
		// 100 give (-100, -50).
		const Vec2 from = Vec2{} - picture->pivot * size;
		Vec2 least{INFINITY, INFINITY}, most = -least;
		// All four corners are needed because a turned picture may have any of them outermost. At
		// canvas scale, 200 by 100 turned by 45 degrees has a box of about 212 by 212, of which
		// 159 by 159 counts.
		for(Vec2 corner : {Vec2{}, Vec2{size.x, 0}, Vec2{0, size.y}, size}) {
			const Vec2 at = UI::canvas()->ToLocal(picture->ToWorld(from + corner)).Flat();
			least = {min(least.x, at.x), min(least.y, at.y)};
			most = {max(most.x, at.x), max(most.y, at.y)};
		}
		return {.owner = picture, .at = (least + most) * 0.5f, .size = (most - least) * FILLED_RATIO};
	}

	// Neighbours' bosses are beaten, and burst, where they swam.
	bool IsBossBeaten()
	{
		if(Ref<Node> shows = FindByTag("EffectRoot")) {
			for(Ref<FishNode> fish : shows->FindAll<FishNode>()) {
				if(Config::IsBoss(fish->fishResId()))
					return true;
			}
		}
		return false;
	}

	vector<TableSpot> FindPicturesInShows()
	{
		// The size of pictures that players look at: smaller ones are coins and the like, larger ones scenery.
		constexpr float MIN_SIZE = 130, MAX_SIZE = 800;
		vector<TableSpot> areas;

		auto add = [&](Ref<Node> picture, Vec2 size) {
			// The size in canvas units, used for the limits only: 200 at half the canvas scale is
			// 100 and too small. SpotOf gets the unscaled size, since ToWorld applies the scale
			// there. A mirrored picture has a negative scale, hence the absolute value.
			const Vec2 box = size * (abs(picture->WorldScale().x) / UI::canvas()->WorldScale().x);
			if(min(box.x, box.y) > MIN_SIZE && max(box.x, box.y) < MAX_SIZE)
				areas.push_back(SpotOf(picture, size));
		};

		if(Ref<Node> shows = FindByTag("EffectRoot")) {
			for(Ref<Image> picture : shows->FindAll<Image>()) {
				if(!picture->additive)
					add(picture->node, picture->node->WholeSize());
			}
			for(Ref<FishNode> fish : shows->FindAll<FishNode>())
				add(fish->node, Vec2{fish->Radius(), fish->Radius()} * 2);
		}
		return areas;
	}

	// Areas that overlap each other are counted once for each of them.
	float SumOfCovered(const vector<TableSpot> &areas, Vec2 at, Vec2 size)
	{
		float covered = 0;
		for(const TableSpot &area : areas)
			covered += area.CoveredArea(at, size);
		return covered;
	}

	AreasOfFrame bosses{FindBosses}, bossesOnTheirWay{FindBossesOnTheirWay}, smallFish{FindSmallFish}, greatFish{FindGreatFish},
		greatFishWays{FindGreatFishWays}, picturesInShows{FindPicturesInShows};
}

const vector<TableSpot> &FocusAreas::Bosses() { return bosses.Now(); }

TableSpot FocusAreas::BodyOf(const FishNode &fish)
{
	// The middle is a point and takes both conversions; the size is a difference between two
	// corners and takes only the second.
	const auto [least, most] = fish.WholeBounds();
	const Vec2 middle = Position::View2UI(Position::ConvertPtView((least + most) * 0.5f));
	return {.owner = fish.node, .at = middle, .size = Position::View2UI(most - least)};
}

float FocusAreas::CoveredBossArea(Vec2 at, Vec2 size) { return SumOfCovered(Bosses(), at, size); }

float FocusAreas::CoveredBossWay(Vec2 at, Vec2 size, double seconds)
{
	constexpr int STEPS = 4;
	float covered = 0;
	for(const TableSpot &boss : bossesOnTheirWay.Now()) {
		// Five samples, both ends included: for 2 seconds they lie at 0, 0.5, 1, 1.5 and 2. A boss
		// that stays below the panel therefore counts five times.
		for(int step = 0; step <= STEPS; ++step) {
			if(optional<TableSpot> body = BodyIn(*boss.owner->Get<FishNode>(), boss, seconds * step / STEPS))
				covered += body->CoveredArea(at, size);
		}
	}
	return covered;
}

float FocusAreas::CoveredAreaAroundBosses(Vec2 at, Vec2 size)
{
	constexpr float SURROUNDINGS_RATIO = 0.5f, MAX_SURROUNDINGS = 170;
	// Adds half the length, but at most 170 in all: 200 becomes 300, and 400 becomes 570.
	auto around = [=](float length) { return length + min(length * SURROUNDINGS_RATIO, MAX_SURROUNDINGS); };
	float covered = 0;
	for(const TableSpot &boss : Bosses())
		covered += TableSpot{.at = boss.at, .size = {around(boss.size.x), around(boss.size.y)}}.CoveredArea(at, size);
	return covered;
}

// The show is searched only when no boss swims, and anew at each call, as that result is not kept.
bool FocusAreas::IsBossFought() { return IsBossHere() || IsBossBeaten(); }

void FocusAreas::ReleaseBossPlace(Ref<Node> boss)
{
	// Now() searches first if this frame has not done so, so the erased spot cannot come back
	// before the next frame. From then on FindFish decides again by the state of the fish.
	for(AreasOfFrame *areas : {&bosses, &bossesOnTheirWay})
		erase_if(areas->Now(), [&](const TableSpot &spot) { return spot.owner == boss; });
}

bool FocusAreas::IsFishAt(Vec2 at, Vec2 size)
{
	// Not kept for the frame: each call goes through the fish on the screen, and through the small
	// catches if none of those is there.
	auto isThere = [=](const vector<Ref<FishNode>> &fishes) {
		return SumOfCovered(FindFish([](int) { return true; }, fishes), at, size) > 0;
	};
	return isThere(GameView::GetFishesInScreen()) || isThere(GameView::SmallCatches());
}

bool FocusAreas::IsGreatFishAt(Vec2 at, Vec2 size, float coveredRatio)
{
	// Each fish is measured alone: two that cover 20% each do not reach a ratio of 25%. With a
	// ratio of 0, any overlap is enough.
	return ranges::any_of(greatFish.Now(),
		[&](const TableSpot &fish) { return fish.CoveredArea(at, size) > coveredRatio * size.x * size.y; });
}

float FocusAreas::CoveredSmallFishArea(Vec2 at, Vec2 size) { return SumOfCovered(smallFish.Now(), at, size); }
float FocusAreas::CoveredGreatFishArea(Vec2 at, Vec2 size) { return SumOfCovered(greatFish.Now(), at, size); }
float FocusAreas::CoveredGreatFishWay(Vec2 at, Vec2 size) { return SumOfCovered(greatFishWays.Now(), at, size); }

float FocusAreas::CoveredCatchArea(Vec2 at, Vec2 size, optional<int> seatId)
{
	float covered = 0;
	for(const GameView::GreatCatch &caught : GameView::GreatCatches()) {
		// Tests whether a seat was given, so seat 0 works as a filter too.
		if(seatId && caught.seatId != *seatId)
			continue;
		const Vec2 place = Position::View2UI(Position::ConvertPtView(caught.place));
		covered += TableSpot{.at = place, .size = Position::View2UI({caught.size, caught.size})}.CoveredArea(at, size);
	}
	return covered;
}

const vector<TableSpot> &FocusAreas::PicturesInShows() { return picturesInShows.Now(); }
float FocusAreas::CoveredPictureArea(Vec2 at, Vec2 size) { return SumOfCovered(PicturesInShows(), at, size); }

bool FocusAreas::IsOnHero(Vec2 at, Vec2 size)
{
	constexpr float MIN_ALPHA = 0.9f;
	constexpr float MAX_COVERED_RATIO = 0.1f;
	constexpr float MAX_WIDTH = 1100;

	// Has to come first, since the loop below goes through the current show.
	if(TableStage::IsFree())
		return false;
	for(Ref<Image> part : TableStage::CurrentShow()->FindAll<Image>()) {
		const Node &shown = *part->node;
		const Vec2 box = shown.WholeSize();
		// The width limit applies to the size before scaling.
		if(part->additive || part->color.a < MIN_ALPHA || box.x > MAX_WIDTH)
			continue;

		// Leads from the pivot to the middle: a pivot of (0, 0) in a box of 200 by 100 gives (100,
		// 50).
		const Vec2 fromPivot = (Vec2{0.5f, 0.5f} - shown.pivot) * box;
		const Vec2 middle = UI::canvas()->ToLocal(part->node->ToWorld(fromPivot)).Flat();
		const float scale = abs(part->node->WorldScale().x) / UI::canvas()->WorldScale().x;
		const TableSpot area{.owner = part->node, .at = middle, .size = box * scale * FILLED_RATIO};
		// A single part must cover more than a tenth of the panel; smaller overlaps of several
		// parts are not added up.
		if(area.CoveredArea(at, size) > size.x * size.y * MAX_COVERED_RATIO)
			return true;
	}
	return false;
}
}
