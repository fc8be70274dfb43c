#pragma once

#include "DailyGifts.h"

namespace Rivu {
struct Festival {
	static inline const SavedValue<DailyGifts> CLAIMED_GIFTS{"festival"};
	static bool IsOn(const Account &account, double now);
	// Players who follow no timetable have a festival only when a walk or a test gives them one: `given festival {}`.
	static bool IsStaged(const Account &account);
};
}
