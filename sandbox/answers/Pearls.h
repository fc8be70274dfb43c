#pragma once

#include "Sandbox.h"
#include "Timetable.h"

namespace Rivu {
struct Pearls {
	// The day on which fish and spins drop them now; `given activity pearls` any.
	static std::optional<Timetable::Run> Now(const Sandbox &server);
};
}
