#pragma once

#include "DailyGifts.h"

namespace Rivu {
namespace Saved {
	inline const SavedValue<DailyGifts> FESTIVAL_GIFTS{"festivalGifts"};
}

struct Festival {
	static bool IsOn(const Account &account, double now);
	// Players who follow no timetable have a festival only when a walk or a test gives them one: `given festivalGifts {}`.
	static bool IsStaged(const Account &account);
};
}
