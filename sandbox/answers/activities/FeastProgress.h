#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// The player's progress in the feast.
struct FeastProgress {
	// All cookies that were earned.
	int64_t earnedCookies = 0;
	// The coins of all steps up to this number were claimed.
	int64_t rewardedCookies = 0;
	// The day on which `boughtToday` counts.
	int64_t day = 0;
	// How many of each thing were bought on that day.
	Json boughtToday = Json::Object();
	SAVED(earnedCookies, rewardedCookies, day, boughtToday);

	// The current progress: `boughtToday` is empty on a new day.
	static FeastProgress At(const Account &account, double now);
};

namespace Saved {
	inline const SavedValue<FeastProgress> FEAST{"feast"};
}
}
