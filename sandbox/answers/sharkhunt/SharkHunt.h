#pragma once

#include "sandbox/Sandbox.h"

namespace Rivu {
// What the player has done on one day of the hunt.
struct SharkHuntDay {
	int64_t day = 0;
	// The greatest damage of torpedoes that went at once.
	int64_t hardestVolley = 0;
	// The gift of the day, which is claimed as a whole, and torpedoes for purchases.
	int64_t torpedoesClaimed = 0;
	// Whether a fish has brought a torpedo.
	bool hasFoundTorpedo = false;
	SAVED(day, hardestVolley, torpedoesClaimed, hasFoundTorpedo);
};

struct SharkHuntState {
	// The shark's strength: about the damage of all free torpedoes of a week.
	static constexpr int64_t FULL_HP = 2000;
	int64_t hp = FULL_HP;
	// The player's damage in this hunt.
	int64_t totalDamage = 0;
	SharkHuntDay today{};
	int64_t hardestVolleyYesterday = 0;
	// How many purchases have brought their torpedoes.
	int64_t purchases = 0;
	SAVED(hp, totalDamage, today, hardestVolleyYesterday, purchases);
};

namespace Saved {
	inline const SavedValue<SharkHuntState> SHARK_HUNT{"sharkHunt"};
}

struct SharkHunt {
	// The player's hunt. Sends the prize of a day that is over by mail.
	static SharkHuntState Settle(Sandbox &server);
	static Json Page(const Account &account, int64_t endTime);
};
}
