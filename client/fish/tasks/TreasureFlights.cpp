/*
 * Shows won coins or diamonds flying to a cannon. Each Fly works out the whole show in one call:
 * where the pieces appear, when each one starts, and how long the flight takes. It then schedules
 * the removal of its own node from that flight time, so the times of the single steps must stay
 * within it.
 */
#include "TreasureFlights.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/fish/effects/FlyingCoins.h"
#include "client/fish/effects/ItemFlights.h"
#include "client/fish/effects/SideButtons.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
void TreasureGoldFly::Fly(int seatId, Vec2 from, int64_t coins)
{
	constexpr int COIN_COUNT = 10;
	constexpr int PER_ROW = 5;
	constexpr float COIN_SIZE = 56;
	// The speed of coins and diamonds on their way to the cannon, in points a second.
	constexpr float FLIGHT_SPEED = 600;
	constexpr float FRAME_SECONDS = 1 / 30.f, HOP_SECONDS = 8 * FRAME_SECONDS;
	// The coins sound when they arrive. The amount stays a little longer.
	constexpr float HOPS_SECONDS = 1.2f, AMOUNT_SECONDS = 3.5f;

	HidesWithSea::AddToOthers(node, seatId);
	const Vec2 to = Position::GetFirePositionUI(Position::GetRelativeSeat(seatId));
	const Vec2 half = Position::SizeUI() * 0.5f;
	// The first coin stands two coins left of the origin, which centres a row of five. The limits
	// keep the row on the table: at a width of 1280, the first coin stays between -584 and 360.
	const float left = clamp(from.x - 2 * COIN_SIZE, COIN_SIZE - half.x, half.x - 5 * COIN_SIZE);
	// The upper limit follows from the width, too: high flights may begin above the edge.
	const float top = clamp(from.y + COIN_SIZE / 2, COIN_SIZE - half.y, half.x + 3 * COIN_SIZE);
	// Distance over speed, so that near and far seats see the same pace: 900 points take 1.5
	// seconds.
	const float flight = (to - from).Length() / FLIGHT_SPEED;

	for(int i = 0; i < COIN_COUNT; ++i) {
		int row = i / PER_ROW, column = i % PER_ROW;
		Vec2 at{left + COIN_SIZE * float(column), top - COIN_SIZE * float(row) + 20};
		// The second row comes later, but leaves with the first.
		float rowDelay = 5 * FRAME_SECONDS * float(row);
		// The columns of the first row start after 5, 7, 9, 11 and 13 frames. For the second row,
		// the wait before the flight would be 2 - 5 frames, so the maximum keeps it at zero.
		coin->Add(rowDelay + float(2 * column + 5) * FRAME_SECONDS, at,
			{
				{5 * FRAME_SECONDS, at - Vec2{0, 60}},
				{HOP_SECONDS, at + Vec2{0, 5}, EaseType::SineInOut},
				{HOP_SECONDS, at - Vec2{0, 40}, EaseType::SineInOut},
				{HOP_SECONDS, at - Vec2{0, 20}},
				{max(2 * FRAME_SECONDS - rowDelay, 0.f), at - Vec2{0, 20}},
				{flight, to, EaseType::QuadIn, 0.8f},
			});
	}

	gold_text->node->SetActive(coins > 0);
	gold_text->node->localPos = {from.x, top + COIN_SIZE, 0};
	gold_text->text = Numbers::Format(coins);
	gold_text->grey = !Game::IsOwnSeat(seatId);
	plate->localPos = gold_text->node->localPos;
	plate->SetActive(coins > 0 && Game::IsOwnSeat(seatId));

	if(Game::IsOwnSeat(seatId))
		CallIn(&TreasureGoldFly::Land, HOPS_SECONDS + flight);
	// The node must outlive the call of Land, which comes 1.2 seconds after the flight time,
	// against 3.5 here.
	Destroy(node, flight + AMOUNT_SECONDS);
}

void TreasureGoldFly::Land() { Audio::PlayEffect("gold_fly"); }

void TreasureDiamondFly::Fly(int count)
{
	constexpr float DIAMOND_SIZE = 40;
	constexpr int MAX_SHOWN = 40;
	constexpr float TEXT_SECONDS = 3, FADE_SECONDS = 1;
	constexpr float SPEED = 3.5f;
	constexpr float INTERVAL_SECONDS = 0.05f;
	constexpr float REST_SECONDS = 1.1f;
	constexpr float AT_CANNON_SECONDS = 5 / 12.f;
	constexpr float ALL_BUT_FLIGHT_SECONDS = 4.5f;

	text->text = "+" + Numbers::Format(count);
	RunAction(text->node, Sequence({DelayTime(TEXT_SECONDS), FadeTo(FADE_SECONDS, 0)}));

	const int shown = min(count, MAX_SHOWN);
	// Up to three diamonds stay in one row. From four on there are two, and the first takes the
	// larger half: 7 become 4 and 3.
	const int perRow = shown < 4 ? max(shown, 1) : (shown + 1) / 2;
	const float left = -DIAMOND_SIZE / 2 * float(perRow - 1);
	const float top = shown >= 6 ? DIAMOND_SIZE / 2 : 0;
	const Vec2 cannon = Position::GetFirePositionUI(Position::GetOwnRelativeSeat());
	const float flight = FlightSeconds({}, cannon, SPEED);
	// The template is hidden before it is copied, so that each copy appears only when its own turn
	// comes.
	diamondGo->SetActive(false);

	for(int i = 0; i < shown; ++i) {
		int row = i / perRow, column = i % perRow;
		Ref<Node> diamond = Instantiate(diamondGo, node);
		diamond->ToFirst();
		// A shorter second row stands between the diamonds of the first.
		const float indent = shown % 2 && row ? DIAMOND_SIZE / 2 : 0;
		// The random part is 16 to 40 points wide, which loosens the grid but keeps neighbours in
		// a row at least 16 points apart.
		const float x = left + DIAMOND_SIZE * float(column) + indent + DIAMOND_SIZE * Random::Range(0.4f, 1.f);
		const float y = top - DIAMOND_SIZE * float(row) + DIAMOND_SIZE / 2 + DIAMOND_SIZE * Random::Range(0.6f, 1.f);
		diamond->localPos = {x, y, 0};

		RunAction(diamond,
			Sequence({
				DelayTime(INTERVAL_SECONDS * float(i)),
				GAction::Show(),
				DelayTime(REST_SECONDS),
				MoveTo(flight, cannon)->Ease(EaseType::QuadIn),
				DelayTime(AT_CANNON_SECONDS),
				RemoveSelf(),
			}));
	}

	// The last of 40 diamonds starts after 1.95 seconds and needs about 1.52 more besides its
	// flight, which is less than 4.5. Without diamonds, the text still has its 4 seconds.
	Destroy(node, (shown ? flight : 0) + ALL_BUT_FLIGHT_SECONDS);
}

REFLECT(TreasureGoldFly, Component) { FIELDS(coin, gold_text, plate); }
REFLECT(TreasureDiamondFly, Component) { FIELDS(diamondGo, text); }
}
