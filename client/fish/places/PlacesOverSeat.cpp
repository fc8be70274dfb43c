#include "PlacesOverSeat.h"

#include "TableStage.h"
#include "client/fish/table/TableEdge.h"
#include "client/ui/notices/NoticeQueue.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float WHEEL_WIDTH = 200;
	// Between the buttons and a wide plate, whose picture stands out at its end.
	constexpr float PLATE_GAP = 25;
	// The plate below a wheel is wider than it.
	constexpr float WHEEL_GAP = 65;

	bool HasOwnShow(Position::RelativeSeat relativeSeat)
	{
		return relativeSeat == Position::GetOwnRelativeSeat() && NoticeQueue::IsShowRunning();
	}

	// The cannon upgrade comes out beside the lower right seat, but not during the player's shows.
	bool IsUpgradeAt(Position::RelativeSeat relativeSeat) { return relativeSeat == Position::LOWER_RIGHT && !HasOwnShow(relativeSeat); }

	// Where a neighbour's panel stands between the cannon upgrade and the player's half of the table.
	float BesideUpgrade(float width)
	{
		constexpr float GAP = 12, MIDDLE_RATIO = 0.43f;
		const float beside = Position::SizeUI().x * 0.5f - TableEdge::UPGRADE_SIZE.x - GAP - width * 0.5f;
		return min(Position::GetSeatPositionUI(Position::LOWER_RIGHT).x, max(beside, width * MIDDLE_RATIO));
	}

	// How far a panel may move from its home over that seat towards the edge of the screen, where the buttons are.
	float OutwardRoom(Vec2 size, Position::RelativeSeat relativeSeat, Vec2 home)
	{
		constexpr float MAX_OUTWARD = 90;
		const bool isSmall = size.x <= WHEEL_WIDTH;
		// A wide plate makes way for what the player's weapon does in the middle.
		if(!TableStage::IsFree() || (!isSmall && HasOwnShow(relativeSeat))) {
			const float column = home.x < 0 ? TableEdge::BOTH_COLUMNS_WIDTH : TableEdge::COLUMN_WIDTH;
			const float buttons = isSmall ? column : TableEdge::COLUMN_WIDTH + PLATE_GAP;
			return Position::SizeUI().x * 0.5f - buttons - size.x * 0.5f - abs(home.x);
		}
		// A panel larger than a wheel would reach the buttons.
		return isSmall && !IsUpgradeAt(relativeSeat) ? MAX_OUTWARD : 0;
	}
}

vector<Vec2> PlacesOverSeat(Vec2 size, Position::RelativeSeat relativeSeat, float inward)
{
	constexpr float SEARCH_STEP = 10;
	constexpr float MAX_DISTANCE = 300;
	// The buttons at the edge, between the seats.
	constexpr float ROW_HEIGHT = 85;
	constexpr float CANNON_HEIGHT = 230;

	const Vec2 inwards = Position::Inward(relativeSeat);
	Vec2 home = Position::GetPositionOverSeatUI(relativeSeat, inward, size.x);
	// During the player's shows the upgrade panel is hidden, so a win panel can stand right above the cannon, and a wheel beside its
	// muzzle.
	if(HasOwnShow(relativeSeat)) {
		const float beside = Position::SizeUI().x * 0.5f - TableEdge::COLUMN_WIDTH - WHEEL_GAP - size.x * 0.5f;
		home.x = Position::GetSeatPositionUI(relativeSeat).x;
		if(size.x <= WHEEL_WIDTH)
			home.x = copysign(beside, home.x);
	}
	const bool isOwn = relativeSeat == Position::GetOwnRelativeSeat();
	if(!isOwn && relativeSeat == Position::LOWER_RIGHT)
		home.x = BesideUpgrade(size.x);
	const Vec2 sideways{home.x < 0 ? 1.f : -1.f, 0};
	vector<Vec2> places{home};

	const float besideGains = max(Position::SizeUI().x * 0.5f - TableEdge::GAINS_WIDTH - size.x * 0.5f - abs(home.x), 0.f);
	const float outward = min(OutwardRoom(size, relativeSeat, home), isOwn ? besideGains : MAX_DISTANCE);
	const float toTop = Position::SizeUI().y - CANNON_HEIGHT - inward - size.y * 0.5f;
	const float toMiddle = Position::SizeUI().y * 0.5f - inward;
	// The player's own may reach a little over the middle, but not to the seat above.
	constexpr float OVER_MIDDLE = 50;
	// Others' panels stay at their cannons, where everybody sees whose they are, and leave the middle to the player.
	constexpr float OTHERS_DISTANCE = 80;
	const float upward = isOwn ? min({MAX_DISTANCE, toTop, toMiddle + OVER_MIDDLE}) : min(OTHERS_DISTANCE, toMiddle);
	// Beside the hero of the player's show they stand a little nearer to the middle.
	constexpr float BESIDE_HERO = 140;
	const float towardsMiddle = isOwn ? MAX_DISTANCE : NoticeQueue::IsShowRunning() ? BESIDE_HERO : 0;

	for(float distance = SEARCH_STEP; distance <= MAX_DISTANCE; distance += SEARCH_STEP) {
		if(distance <= outward)
			places.push_back(home - sideways * distance);
		// The notices for the player appear beside that seat.
		if(distance <= upward)
			places.push_back(home + inwards * distance);
		if(distance <= towardsMiddle)
			places.push_back(home + sideways * distance + inwards * max(size.y * 0.5f + ROW_HEIGHT - inward, 0.f));
	}

	// The outermost column reaches further up.
	const float extraHeight = isOwn ? clamp(toMiddle + OVER_MIDDLE - upward, 0.f, 110.f) : 0;
	for(float up = 2 * SEARCH_STEP; up <= upward + extraHeight && outward > 0; up += 2 * SEARCH_STEP)
		places.push_back(home - sideways * outward + inwards * up);
	for(float up = 2 * SEARCH_STEP; up <= upward; up += 2 * SEARCH_STEP) {
		for(float distance = 2 * SEARCH_STEP; distance <= towardsMiddle; distance += 2 * SEARCH_STEP)
			places.push_back(home + sideways * distance + inwards * up);
	}

	return places;
}
}
