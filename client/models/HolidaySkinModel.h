#pragma once

#include "PerPlayer.h"
#include "Shared.h"

namespace Rivu {
// The dress of the contest's things for a holiday.
struct HolidaySkinModel : Shared {
	// What their names end with; empty on other days.
	static Text CompetitionType();

	static inline PerPlayer<Text> CompetitionValue = "0";
};
}
