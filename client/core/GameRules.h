// Rules that the game goes by and the server, too: what one counts, the other shows. Each stands here once for both.
#pragma once

#include "RoomId.h"

#include <cstdint>

namespace Rivu {
struct GameRules {
	// How many seconds a skill lasts, and how much longer with the wings of time.
	static constexpr int LOCK_LASTS = 18, FURY_LASTS = 18, FREEZE_LASTS = 10, WITH_WINGS = 3;

	// Cannons, weakest first: the last one is the ladder's end, unless the new forge has opened.
	static constexpr int FIRST_CANNON = 2101, LAST_CANNON = 2149;
	// The one that brings the second skin, the first that is forged, and those with which fury lasts longer and each day brings a summon.
	static constexpr int SECOND_SKIN_AT = 2114, FIRST_FORGED = 2136, LONGER_FURY_AT = 2141, DAILY_SUMMON_AT = 2147;
	// The skins that it is, and that the first purchase brings.
	static constexpr int SECOND_SKIN = 2, SKIN_OF_FIRST_PURCHASE = 100;

	// The lottery at the table: fish per draw, the part of their payout that goes into the pool (a ninth), the value of each kind of
	// laser in it, and the pool from which each grade starts.
	static constexpr int LOTTERY_FISH = 5, LOTTERY_DIVISOR = 9;
	static constexpr int64_t LASER_LOTTERY_VALUES[] = {1'500'000, 2'500'000, 5'000'000, 10'000'000};
	static constexpr int64_t LOTTERY_GRADE_POOLS[] = {100'000, 1'000'000, 2'000'000, 4'000'000, 12'000'000, 25'000'000};

	// From this kind of room on, fish drop what contests and pearls count.
	static constexpr int FIRST_ROOM_WITH_DROPS = RoomId::SUNKEN_CITY;
	// Seconds from the word of a treasure until the race for it begins.
	static constexpr int TREASURE_DELAY_SECONDS = 8;
	// The last box of the daily tasks, which comes with a turn at the wheel.
	static constexpr int LAST_TASK_BOX = 5;
	// A proposed bet or cannon leaves the player coins for at least this many spins or shots.
	static constexpr int PURSE_LASTS = 100;
	// A higher bet unlocks with coins for this many spins; MAX BET keeps to the same limit.
	static constexpr int BET_UNLOCK_SPINS = 30;
	// Number of small items that are combined into a large one, or dismantled at once.
	static constexpr int COMBINE_COUNT = 10;

	// The top-up that the weekly gift asks for.
	static constexpr int TOP_UP_GIFT_DOLLARS = 35;
	// Golden balls of the pinball for one purchase.
	static constexpr int GOLDEN_BALLS = 5;
	static constexpr int MONTH_CARD_DAYS = 30;
	static constexpr int HIGHEST_VIP = 9;
	// Daily draws for VIPs; each level adds one.
	static constexpr int VIP_DRAWS = 3;
	// The coupon pack that is on no shelf of the shop.
	static constexpr int SMALLEST_PACK = 10808;
	// Prices in coupons: the first money box, each later one, and a throw of the golden dice.
	static constexpr int FIRST_MONEY_BOX = 60, MONEY_BOX = 120, GOLDEN_DICE = 60;

	// Marks wings that are permanent.
	static constexpr int FOR_EVER = 999'999;
};
}
