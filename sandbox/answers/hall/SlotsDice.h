#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// The player's throws of the daily dice in the slots hall. Days are numbered as in ServerDay.
struct DiceState {
	// The days of the last throws.
	int64_t freeThrowDay = 0, paidThrowDay = 0;
	// The days when the windows were last shown.
	int64_t shownDay = 0, offeredDay = 0;
	// Free throws on days in a row.
	int throwsInRow = 0;
	// Paid throws that are still to come.
	int boughtThrows = 0;
	SAVED(freeThrowDay, paidThrowDay, shownDay, offeredDay, throwsInRow, boughtThrows);
};

namespace Saved {
	inline const SavedValue<DiceState> SLOTS_DICE{"slotsDice"};
}
}
