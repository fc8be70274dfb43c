#pragma once

#include "Sandbox.h"

namespace Rivu {
struct MonthCardState {
	// The first day on which it is over.
	int endDay = 0;
	// The day of the last gift.
	int lastGiftDay = 0;
	NOTED_AS({"until", endDay}, {"taken", lastGiftDay});
};

struct MonthCard {
	static inline const Note<MonthCardState> STATE{"card"};
	// Makes the gift of a new day available.
	static void Refresh(Sandbox &server);
};
}
