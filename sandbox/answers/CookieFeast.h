#pragma once

#include "Sandbox.h"
#include "Timetable.h"

namespace Rivu {
// Cookies for tasks, prizes for cookies.
struct CookieFeast {
	static constexpr const char *PAGES[] = {"theme_schedule", "theme_task", "theme_exchange"};
	// In winter its button has a fir tree by that name.
	static const char *NameOfTasks(const Books &books, double now) { return Timetable::Holiday(books, now) == "2" ? "双旦冲刺" : "string_activity_theme_task"; }
	// What that page of it is told.
	static Json Page(const Books &books, double now, const Text &id, int64_t end);
};
}
