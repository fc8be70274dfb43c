/*
 * Writes a pack as the shop's JSON: isSold becomes a bought count of 0 or 1 out of 1, and a
 * missing end time a countdown of 0.
 */
#include "PackCard.h"

namespace Rivu {
Json PackCard::ToJson() const
{
	return {
		{"productId", productId},
		{"pic", picture},
		{"desc", name},
		{"limit_type", isDaily ? "perDay" : "life"},
		{"tips", {{"key", tip}, {"type", 0}}},
		{"price", dollars},
		{"chip_count", coins},
		{"addition_chip", addedCoins},
		{"all_count", 1},
		{"bought_count", int(isSold)},
		{"soldOut", int(isSold)},
		{"buy_type", "conch"},
		{"countdown", secondsLeft.value_or(0)},
		{"items", items},
	};
}
}
