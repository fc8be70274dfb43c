#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
struct MonthCardState {
	// The first day on which the card is over.
	int endDay = 0;
	int lastGiftDay = 0;
	SAVED(endDay, lastGiftDay);
};

namespace Saved {
	inline const SavedValue<MonthCardState> MONTH_CARD{"monthCard"};
}
}
