#pragma once

#include "Sandbox.h"
#include "Timetable.h"

namespace Rivu {
struct Pearls {
	// The present day of pearls, if there is one.
	static std::optional<Timetable::Run> CurrentDay(const Sandbox &server);
};
}
