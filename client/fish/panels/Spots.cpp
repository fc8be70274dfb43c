/*
 * Places panels on the table where they overlap least, and remembers who stands where. OverSeat
 * lists the places around a seat, and Take picks one and records it in the shared list that IsFree
 * and PassBy read. Entries whose node is gone count as empty until Take removes them.
 */
#include "Spots.h"

#include "Position.h"

using namespace std;

namespace Rivu {
Vec2 Spots::Take(Ref<Node> who, Vec2 size, const vector<Vec2> &places)
{
	// An owner that asks again keeps its place while that is still on offer, so its panel doesn't
	// jump.
	if(auto own = ranges::find(taken, who, &Spot::who); own != taken.end() && ranges::find(places, own->at) != places.end()) {
		own->size = size;
		return own->at;
	}
	erase_if(taken, [&](const Spot &spot) { return !spot.who || spot.who == who; });
	// The first of equally covered places wins, so callers list them by preference. The list must
	// not be empty.
	Vec2 at = *ranges::min_element(places, {}, [&](Vec2 place) {
		return accumulate(taken.begin(), taken.end(), 0.f, [&](float covered, const Spot &spot) { return covered + spot.Covers(place, size); });
	});
	taken.push_back({who, at, size});
	return at;
}

// A medal stands there for minutes.
bool Spots::IsFree(Vec2 at, Vec2 size)
{
	constexpr float MEDAL = 60;
	return ranges::none_of(taken, [&](const Spot &spot) { return spot.who && spot.size.x > MEDAL && spot.Covers(at, size) > 0; });
}

Vec2 Spots::OverSeat(Ref<Node> who, Vec2 size, int place, float inward)
{
	// Between the seats are buttons, at the edge.
	constexpr float STEP = 10, FURTHEST = 300, OUTWARD = 90, BUTTONS = 85;
	Vec2 inwards = Position::Inward(place);
	Vec2 home = Position::GetPositionOverSeatUI(place, inward, max(size.x, 262.f)), toMiddle{home.x < 0 ? 1.f : -1.f, 0};
	vector<Vec2> places{home};
	for(float far = STEP; far <= FURTHEST; far += STEP) {
		// What makes a cannon stronger stands at the lower right.
		if(far <= OUTWARD && place != 2)
			places.push_back(home - toMiddle * far);
		// Beside the own seat is told what it gets.
		places.push_back(home + inwards * far);
		places.push_back(home + toMiddle * far + inwards * max(size.y * 0.5f + BUTTONS - inward, 0.f));
	}
	return Take(who, size, places);
}

bool Spots::IsMiddleFree()
{
	erase_if(middle, [](const Ref<Node> &who) { return !who; });
	return middle.empty();
}

Vec2 Spots::PassBy(Vec2 at, Vec2 size, float way)
{
	// Each spot is tested against the point as already shifted. A spot at y 100, 60 high, sends a
	// panel 40 high to 150 or 50.
	for(const Spot &spot : taken)
		if(spot.who && spot.Covers(at, size) > 0)
			at.y = spot.at.y + (way > 0 ? 0.5f : -0.5f) * (spot.size.y + size.y);
	return at;
}
}
