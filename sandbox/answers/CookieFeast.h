#pragma once

#include "Sandbox.h"

namespace Rivu {
// Cookies for tasks, prizes for cookies.
struct CookieFeast {
	static constexpr const char *PAGES[] = {"theme_schedule", "theme_task", "theme_exchange"};
	// What that page of it is told.
	static Json Page(const Books &books, double now, const Text &id, int64_t end);
};
}
