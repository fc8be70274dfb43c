#pragma once

#include "DailyGifts.h"

namespace Rivu {
struct Festival {
	static inline const SavedValue<DailyGifts> CLAIMED_GIFTS{"festival"};
	static bool IsOn(const Account &account, double now);
	// Players with an older account follow no timetable: their festival runs as long as the account lists its gifts.
	static bool HasOwn(const Account &account);
};
}
