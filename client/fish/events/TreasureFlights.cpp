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

	Vec2 half = Position::SizeUI() * 0.5f;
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

	if(Game::IsOwnSeat(seatId))
		CallIn(&TreasureGoldFly::Land, 1.2f + flight);
	Destroy(node, flight + 3.5f + goldDelayTime);
}

void TreasureDiamondFly::OnStart()
{
	constexpr float SIZE = 40;
	constexpr int MAX_SHOWN = 40;

	text->text = "+" + Numbers::Format(count);
	RunAction(text->node, Sequence({DelayTime(3), GAction::FadeTo(1, 0)}));

	int shown = min(count, MAX_SHOWN);
	int perRow = shown < 4 ? max(shown, 1) : (shown + 1) / 2;
	float x0 = ptFrom.x - SIZE / 2 * float(perRow - 1), y0 = ptFrom.y + (shown >= 6 ? SIZE / 2 : 0);
	float flight = log10((ptTo - ptFrom).Length() + 1) / 3.5f;
	diamondGo->SetActive(false);

	for(int i = 0; i < shown; ++i) {
		int row = i / perRow;
		Ref<Node> diamond = Instantiate(diamondGo, node);
		diamond->ToFirst();
		diamond->localPos = {x0 + SIZE * float(i % perRow) + (shown % 2 && row ? SIZE / 2 : 0) + SIZE * Random::Range(0.4f, 1.f),
			y0 - SIZE * float(row) + SIZE / 2 + SIZE * Random::Range(0.6f, 1.f), 0};
		RunAction(diamond,
			Sequence({DelayTime(0.05f * float(i)), GAction::Show(), DelayTime(1.1f), MoveTo(flight, ptTo)->Ease(EaseType::QuadIn),
				DelayTime(5 / 12.f), GAction::RemoveSelf()}));
	}

	Destroy(node, (shown ? flight : 0) + 3.5f + goldDelayTime);
}

REFLECT(TreasureGoldFly, Component) { FIELDS(coin, gold_text); }
REFLECT(TreasureDiamondFly, Component) { FIELDS(diamondGo, text); }
}
