#pragma once

#include "RoomKind.h"

#include <cstdint>

namespace Rivu {
// Rules shared by the game and its server: the server applies them, the game shows them.
struct GameRules {
	// The seats of a table. They are numbered from 1 on.
	static constexpr int SEATS = 4;

	// How long the skills last.
	static constexpr int LOCK_SECONDS = 18;
	static constexpr int FURY_SECONDS = 18;
	static constexpr int FREEZE_SECONDS = 10;
	// The wings of time add this to each.
	static constexpr int EXTRA_SECONDS_WITH_WINGS = 3;

	// The lottery at the table: a draw for each five fish. A ninth of their payout goes into the pool.
	static constexpr int FISH_PER_DRAW = 5;
	static constexpr int LOTTERY_DIVISOR = 9;
	// The value of each kind of laser in the lottery.
	static constexpr int64_t LASER_LOTTERY_VALUES[] = {1'500'000, 2'500'000, 5'000'000, 10'000'000};

	// What the Phantom's chests hold, in tenths of the stake.
	static constexpr int CHEST_COINS[] = {30, 40, 80, 100, 150};

	// The lowest kind of room in which fish drop pearls and the season's items.
	static constexpr int FIRST_ROOM_WITH_DROPS = RoomKind::SUNKEN_CITY;
	// Spins with smaller bets drop none.
	static constexpr int64_t MIN_BET_WITH_DROPS = 10'000;
	// The time from the announcement of a treasure to the start of the race for it.
	static constexpr int TREASURE_DELAY_SECONDS = 8;
	// The last box of the daily tasks, which comes with a turn at the wheel.
	static constexpr int LAST_TASK_BOX = 5;
	// A proposed bet or cannon leaves the player coins for at least this many spins or shots.
	static constexpr int MIN_SHOTS_LEFT = 100;
	// From this level on the slot machines have the feast's button.
	static constexpr int FEAST_LEVEL = 20;
	// A higher bet unlocks with coins for this many spins; MAX BET keeps to the same limit.
	static constexpr int BET_UNLOCK_SPINS = 30;
	// Number of small items that are combined into a large one, or dismantled at once.
	static constexpr int COMBINE_COUNT = 10;

	// Another name, after the first change. The window's text says it, too.
	static constexpr int NAME_DIAMONDS = 500;
	// The top-up that the weekly gift asks for.
	static constexpr int TOP_UP_GIFT_DOLLARS = 35;
	// Golden balls of the pinball for one purchase.
	static constexpr int GOLDEN_BALLS_PER_PURCHASE = 5;
	static constexpr int MONTH_CARD_DAYS = 30;
	static constexpr int HIGHEST_VIP = 9;
	// Daily draws for VIPs; each level adds one.
	static constexpr int DAILY_VIP_DRAWS = 3;
	static constexpr int COUPONS_PER_DOLLAR = 10;
	// The coupon pack that is on no shelf of the shop.
	static constexpr int SMALLEST_PACK_ID = 10808;
	// Prices in coupons.
	static constexpr int FIRST_PIGGY_BANK_PRICE = 60;
	static constexpr int PIGGY_BANK_PRICE = 120;
	static constexpr int GOLDEN_DICE_PRICE = 60;

	// Marks wings that are permanent.
	static constexpr int PERMANENT_HOURS = 999'999;
};
}
