#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
struct MonthCardState {
	// The first day on which it is over.
	int endDay = 0;
	// The day of the last gift.
	int lastGiftDay = 0;
	SAVED(endDay, lastGiftDay);
};

namespace Saved {
	inline const SavedValue<MonthCardState> MONTH_CARD{"monthCard"};
}
}
