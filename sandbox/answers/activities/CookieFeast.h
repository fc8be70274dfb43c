#pragma once

#include "sandbox/Sandbox.h"
#include "sandbox/calendar/Timetable.h"

namespace Rivu {
// The pages for tasks, goods and steps.
struct CookieFeast {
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
