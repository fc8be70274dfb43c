#pragma once

#include "engine/core/Vec.h"

namespace Rivu {
// What lies at the sides of a table, in UI units. Panels, hints and bosses' faces keep clear of it.
struct TableEdge {
	// The buttons between the seats: one column at the right, two at the left.
	static constexpr float COLUMN_WIDTH = 90, BOTH_COLUMNS_WIDTH = 142;
	// From the side to where the sums end that have just come, over the player's balance.
	static constexpr float GAINS_WIDTH = 160;
	// The cannon upgrade, beside the lower right seat.
	static constexpr Vec2 UPGRADE_SIZE{110, 210};
};
}
