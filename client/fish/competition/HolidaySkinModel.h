#pragma once

#include "Component.h"

namespace Rivu {
// The dress of the contest's things for a holiday.
struct HolidaySkinModel : Shared {
	// What their names end with; empty on other days.
	static Text CompetitionType();

	static inline Text CompetitionValue = "0";
};

// Shows what belongs to the present holiday: the child that is named like it.
class HolidayDress : public Component {
public:
	void OnStart() override;
};
}
