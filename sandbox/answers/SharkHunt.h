#pragma once

#include "Account.h"

namespace Rivu {
struct SharkHuntState {
	// The shark's strength: about the damage of all free torpedoes of a week.
	static constexpr int64_t FULL_HP = 2000;
	int64_t hp = FULL_HP;
	// The player's damage in this hunt.
	int64_t totalDamage = 0;
	int64_t day = 0;
	// The hardest hit of that day.
	int64_t bestHit = 0;
	// The hardest hit of the day before.
	int64_t bestHitBefore = 0;
	// Free torpedoes that were taken on that day.
	int64_t torpedoesTaken = 0;
	// How many purchases have brought their torpedoes.
	int64_t purchases = 0;
	// Whether a fish has brought a torpedo today.
	bool hasFound = false;
	NOTED_AS({"hp", hp}, {"total", totalDamage}, {"day", day}, {"best", bestHit}, {"before", bestHitBefore}, {"taken", torpedoesTaken},
		{"purchases", purchases}, {"hasFound", hasFound});
};

struct SharkHunt {
	static inline const Note<SharkHuntState> STATE{"hunt"};
	// The data of the page for a hunt that ends then.
	static Json Page(const Account &account, int64_t end);
};
}
