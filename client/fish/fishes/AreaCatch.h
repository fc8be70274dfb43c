#pragma once

#include "CatchWins.h"

namespace Rivu {
// Fish caught at once by a special weapon or a boss. Each triggers the event for its coins and its end, and then leaves the table.
struct AreaCatch {
	void Catch(int fishId, int64_t coins) const;
	void Catch(const CatchWins &caught) const;

	int seatId = 0;
	int weaponId = 0;
	// The drill counts as a bullet, other weapons do not.
	int bulletId = 0;
	// Seconds until the fish burst.
	float delay = 0;
	// The fish whose show has caught them, and counts their coins. Without one, the coins fly to the seat.
	int bossId = 0;
};
}
