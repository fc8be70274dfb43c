/*
 * Lays out the coins or diamonds of a won treasure in one or two rows and lets them fly to a
 * cannon. OnStart schedules everything from the fields, so the places and amounts must be filled
 * in before it runs. Each flight destroys its own node after the last piece has landed.
 */
#include "TreasureFlights.h"

#include "FlyingCoins.h"
#include "Game.h"
#include "Numbers.h"
#include "Position.h"
#include "Random.h"
#include "View.h"

using namespace std;

namespace Rivu {
void TreasureGoldFly::OnStart()
{
	constexpr int COINS = 10, PER_ROW = 5;
	constexpr float SIZE = 56;
	// In points a second.
	constexpr float SPEED = 600;
	constexpr float FRAME = 1 / 30.f, HOP = 8 * FRAME;
	// The coins sound when they arrive. The amount stays a little longer.
	constexpr float HOPS_SECONDS = 1.2f, AMOUNT_SECONDS = 3.5f;

	Vec2 half = Position::SizeUI() * 0.5f;
	// The middle one of the five columns stands at ptFrom.x. The limits keep one coin's width free
	// at both edges: at the right, the last column ends up at half.x - 56.
	float x0 = clamp(ptFrom.x - 2 * SIZE, SIZE - half.x, half.x - 5 * SIZE);
	// The upper limit follows from the width, too: high flights may begin above the edge.
	float y0 = clamp(ptFrom.y + SIZE / 2, SIZE - half.y, half.x + 3 * SIZE);
	float flight = (ptTo - ptFrom).Length() / SPEED;

	for(int i = 0; i < COINS; ++i) {
		int row = i / PER_ROW, column = i % PER_ROW;
		Vec2 at{x0 + SIZE * float(column), y0 - SIZE * float(row) + 20};
		// The second row comes later, but leaves with the first.
		float late = 5 * FRAME * float(row);
		coin->Add(late + float(2 * column + 5) * FRAME, at,
			{
				{5 * FRAME, at - Vec2{0, 60}},
				{HOP, at + Vec2{0, 5}, EaseType::SineInOut},
				{HOP, at - Vec2{0, 40}, EaseType::SineInOut},
				{HOP, at - Vec2{0, 20}},
				{max(2 * FRAME - late, 0.f), at - Vec2{0, 20}},
				{flight, ptTo, EaseType::QuadIn, 0.8f},
			});
	}

	gold_text->node->SetActive(gold > 0);
	gold_text->node->localPos = {ptFrom.x, y0 + SIZE, 0};
	gold_text->text = Numbers::Format(gold);
	gold_text->grey = !Game::IsOwnSeat(seatId);

	// The first coin waits 5 frames, moves for 5, hops for 24 and rests for 2. These 36 frames of
	// 1/30 second are the 1.2 seconds before its flight.
	if(Game::IsOwnSeat(seatId))
		CallIn(&TreasureGoldFly::Land, HOPS_SECONDS + flight);
	Destroy(node, flight + AMOUNT_SECONDS + goldDelayTime);
}

void TreasureDiamondFly::OnStart()
{
	constexpr float SIZE = 40;
	constexpr int MAX_SHOWN = 40;
	constexpr float TEXT_SECONDS = 3, FADE_SECONDS = 1;
	constexpr float INTERVAL_SECONDS = 0.05f;
	constexpr float REST_SECONDS = 1.1f;
	constexpr float AT_CANNON_SECONDS = 5 / 12.f;
	constexpr float ALL_BUT_FLIGHT_SECONDS = 3.5f;

	text->text = "+" + Numbers::Format(count);
	RunAction(text->node, Sequence({DelayTime(TEXT_SECONDS), GAction::FadeTo(FADE_SECONDS, 0)}));

	int shown = min(count, MAX_SHOWN);
	// Up to three stand in one row. From four on, the first row takes the odd one: 7 gives 4 and
	// 3.
	int perRow = shown < 4 ? max(shown, 1) : (shown + 1) / 2;
	float x0 = ptFrom.x - SIZE / 2 * float(perRow - 1);
	float y0 = ptFrom.y + (shown >= 6 ? SIZE / 2 : 0);
	// The logarithm keeps long ways short: 999 points take 3 / 3.5, about 0.86 seconds. Adding 1
	// lets a distance of 0 take no time.
	float flight = log10((ptTo - ptFrom).Length() + 1) / 3.5f;
	diamondGo->SetActive(false);

	for(int i = 0; i < shown; ++i) {
		int row = i / perRow, column = i % perRow;
		Ref<Node> diamond = Instantiate(diamondGo, node);
		diamond->ToFirst();
		// A shorter second row stands between the diamonds of the first.
		const float indent = shown % 2 && row ? SIZE / 2 : 0;
		const float x = x0 + SIZE * float(column) + indent + SIZE * Random::Range(0.4f, 1.f);
		const float y = y0 - SIZE * float(row) + SIZE / 2 + SIZE * Random::Range(0.6f, 1.f);
		diamond->localPos = {x, y, 0};
		RunAction(diamond,
			Sequence({
				DelayTime(INTERVAL_SECONDS * float(i)),
				GAction::Show(),
				DelayTime(REST_SECONDS),
				MoveTo(flight, ptTo)->Ease(EaseType::QuadIn),
				DelayTime(AT_CANNON_SECONDS),
				GAction::RemoveSelf(),
			}));
	}

	// The 40th diamond waits 39 * 0.05 = 1.95 seconds. With 1.1 of rest and 0.42 at the cannon,
	// that makes 3.47 besides the flight, just within the 3.5.
	Destroy(node, (shown ? flight : 0) + ALL_BUT_FLIGHT_SECONDS + goldDelayTime);
}

REFLECT(TreasureGoldFly, Component) { FIELDS(coin, gold_text); }
REFLECT(TreasureDiamondFly, Component) { FIELDS(diamondGo, text); }
}
