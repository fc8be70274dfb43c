#pragma once

#include "sandbox/Sandbox.h"
#include "sandbox/calendar/Timetable.h"

namespace Rivu {
struct FeastProgress {
	// All cookies that were earned.
	int64_t earnedCookies = 0;
	// The coins of all steps up to this number were claimed.
	int64_t rewardedCookies = 0;
	// The day on which `boughtToday` counts.
	int64_t day = 0;
	// How many of each thing were bought on that day.
	Json boughtToday = Json::Object();
	SAVED_AS({"earned", earnedCookies}, {"rewarded", rewardedCookies}, {"day", day}, {"today", boughtToday});
};

// The pages for tasks, goods and steps.
struct CookieFeast {
	static inline const SavedValue<FeastProgress> PROGRESS{"feast"};
	static constexpr const char *PAGES[] = {"theme_schedule", "theme_task", "theme_exchange"};

	// The name on the page's button; empty for a page that always has the same. At Christmas the page of tasks has another one.
	static const char *NameOf(const Account &account, double now, const Text &page)
	{
		if(page != "theme_task")
			return "";
		return Timetable::CurrentHoliday(account, now) == Holiday::CHRISTMAS ? "双旦冲刺" : "string_activity_theme_task";
	}

	// The data of one of its pages.
	static Json Page(const Account &account, double now, const Text &id, int64_t endTime);
};
}
