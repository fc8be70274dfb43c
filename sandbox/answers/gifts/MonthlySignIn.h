#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
struct SignInReward {
	Text itemName;
	int64_t count = 0;
	SAVED(itemName, count);
};

// The days of a month that the player has signed.
struct SignInCalendar {
	int signedDays = 0;
	// The number of the last signed day, as ServerDay counts them.
	int lastSignedDay = 0;
	// The rewards of the signed days.
	std::vector<SignInReward> givenRewards{};
	SAVED(signedDays, lastSignedDay, givenRewards);
};

namespace Saved {
	inline const SavedValue<SignInCalendar> SIGN_IN_CALENDAR{"signInCalendar"};
}
}
