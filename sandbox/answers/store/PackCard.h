#pragma once

#include "engine/core/Json.h"

namespace Rivu {
// A pack as the shop's window shows it.
struct PackCard {
	// Empty for a gift.
	Text productId{};
	Text picture, name;
	// Key of a hint; empty for most packs.
	Text tip{};
	// Whether the pack is sold once a day. All others are sold once in a life.
	bool isDaily = false;
	double dollars = 0;
	int64_t coins = 0;
	// What the golden wing adds to them.
	int64_t addedCoins = 0;
	// The content, as [{"itemId": "user:chip", "count": 30000, "special": 0}].
	Json items;
	bool isSold = false;
	// How long the pack is still sold; none when its time has no end.
	std::optional<int> secondsLeft{};

	Json ToJson() const;
};
}
