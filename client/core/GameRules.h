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

	// The lottery at the table: how many fish earn a draw, which part of what they give goes into its pool, what a laser of
	// each kind counts for that, and from which pool on each grade is drawn.
	static constexpr int LOTTERY_FISH = 5, LOTTERY_PARTS = 9;
	static constexpr int64_t LASERS_IN_LOTTERY[] = {1'500'000, 2'500'000, 5'000'000, 10'000'000};
	static constexpr int64_t LOTTERY_FROM[] = {100'000, 1'000'000, 2'000'000, 4'000'000, 12'000'000, 25'000'000};

	// From this kind of room on, fish drop what contests and pearls count.
	static constexpr int FIRST_ROOM_WITH_DROPS = RoomId::SUNKEN_CITY;
	// Seconds from the word of a treasure until the race for it begins.
	static constexpr int TREASURE_BEGINS_AFTER = 8;
	// The last box of the daily tasks, with a turn at the wheel.
	static constexpr int GREAT_BOX = 5;
	// A bet, or a cannon, that is proposed to the player leaves him at least so many spins or shots.
	static constexpr int PURSE_LASTS = 100;
	// A higher one opens with coins for so many, and MAX BET goes that far at once.
	static constexpr int BET_OPENS_FOR = 30;
	// So many small things are combined to a great one, or resolved at once.
	static constexpr int COMBINED = 10;

	// In dollars: what a week's top-up gift asks for.
	static constexpr int TOP_UP_FOR_GIFT = 35;
	// Of the pinball, for one purchase.
	static constexpr int GOLDEN_BALLS = 5;
	// In days.
	static constexpr int MONTH_CARD_LASTS = 30;
	static constexpr int HIGHEST_VIP = 9;
	// Draws a day for VIPs, and one more for each level.
	static constexpr int VIP_DRAWS = 3;
	// The pack of coupons that stands on no shelf.
	static constexpr int SMALLEST_PACK = 10808;
	// In coupons: the first money box, each later one, and a throw of the golden dice.
	static constexpr int FIRST_MONEY_BOX = 60, MONEY_BOX = 120, GOLDEN_DICE = 60;

	// Hours for which wings are lent that stay.
	static constexpr int FOR_EVER = 999'999;
};
}
