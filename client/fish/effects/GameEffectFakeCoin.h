#pragma once

#include "client/fish/table/TableEvents.h"

namespace Rivu {
// Coins that pay nothing, for the shows of bosses and special weapons: from fish, or from anywhere.
struct GameEffectFakeCoin {
	// The target of the flying coins: the counter of the boss's show, or the seat's balance.
	enum Target { TO_COUNTER, TO_BALANCE };

	// Points of a square around the middle of the table, in its units.
	struct Square {
		float radius, interval;
	};

	// Points all over the screen, each of them moved by up to `stray`.
	struct Grid {
		int columns, rows;
		float stray;
	};

	// Coins from the small fish in a square, one for each of its points.
	static void PlayFishPos(int seatId, Square square, Target target = TO_COUNTER);
	// Coins from a point that is up to `radius` away from `pos`.
	static void PlayRandomPosSingle(int seatId, Vec2 pos, float radius, Target target = TO_COUNTER);
	// Coins from the points of a grid. Together they may add a sum to the counter of a boss's show.
	static void PlayAveragePos(int seatId, Grid grid, Target target = TO_COUNTER, const CoinsCounted &counted = {});

private:
	static void PlayCoinEffect(int seatId, int fishResId, Vec2 pos, Target target);
	// The kind of a random fish that gives coins.
	static int FakeFishInfo();
};
}
