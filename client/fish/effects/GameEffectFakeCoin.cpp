#include "GameEffectFakeCoin.h"

#include "GameEffect.h"
#include "client/core/FishKind.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "engine/core/Random.h"

namespace Rivu {
namespace {
	// The fish from which the coins seem to come, by size.
	constexpr int FIRST_SMALL = FishKind::BLUEFIN, LAST_SMALL = 1113;
	constexpr int FIRST_MEDIUM = FishKind::SHARK, LAST_MEDIUM = FishKind::GOLDEN_WHALE;
	constexpr int FIRST_LARGE = 1302, LAST_LARGE = 1306;
}

void GameEffectFakeCoin::PlayFishPos(int seatId, Square square, Target target)
{
	for(int fishId : GameView::GetFishesInRangeEvenly({}, square.radius, square.interval))
		PlayCoinEffect(seatId, GameView::GetFish(fishId)->fishResId(), *GameView::GetFishPosUI(fishId), target);
}

void GameEffectFakeCoin::PlayRandomPosSingle(int seatId, Vec2 pos, float radius, Target target)
{
	PlayCoinEffect(seatId, Random::Range(FIRST_SMALL, LAST_SMALL + 1), pos + Random::Offset({radius, radius}), target);
}

void GameEffectFakeCoin::PlayAveragePos(int seatId, Grid grid, Target target, const CoinsCounted &counted)
{
	const auto [columns, rows, stray] = grid;
	if(columns < 1 || rows < 1)
		return;

	const Vec2 step{Position::SizeUI().x / float(columns), Position::SizeUI().y / float(rows)};
	int pointsLeft = (columns + 1) * (rows + 1);
	int64_t coinsLeft = counted.coins;
	for(int column = 0; column <= columns; ++column) {
		for(int row = 0; row <= rows; ++row) {
			const Vec2 point = Vec2{float(column - columns / 2), float(row - rows / 2)} * step + Random::Offset({stray, stray});
			PlayCoinEffect(seatId, FakeFishInfo(), point, target);
			const int64_t share = coinsLeft / pointsLeft--;
			coinsLeft -= share;
			if(share)
				Raise(CoinsCounted{.coins = share, .bossId = counted.bossId});
		}
	}
}

// What neighbours win stands at their cannons: nothing rains over the whole table for them.
void GameEffectFakeCoin::PlayCoinEffect(int seatId, int fishResId, Vec2 pos, Target target)
{
	if(Game::IsOthersSeat(seatId))
		return;
	GameEffect::GoldFlyFake({.seatId = seatId, .fishResId = fishResId, .fishPos = pos, .isRecovery = target == TO_BALANCE});
}

// Returns mostly a small fish, sometimes a larger one.
int GameEffectFakeCoin::FakeFishInfo()
{
	// Small ones come 13 out of 19 times, medium ones 5 out of 9 times of the rest.
	const int small = FIRST_SMALL + Random::Range(0, 19);
	const int medium = FIRST_MEDIUM + Random::Range(0, 9);
	if(small <= LAST_SMALL)
		return small;
	return medium <= LAST_MEDIUM ? medium : Random::Range(FIRST_LARGE, LAST_LARGE + 1);
}
}
