#pragma once

#include "SlotsModel.h"

namespace NS_SLOTS {
// The symbols of the last result, and how many there are of each.
struct MachineBoard {
	// Passed as `lastColumn` of a count, it includes all reels.
	static constexpr int ALL_REELS = INT_MAX;

	// One list per reel, from top to bottom.
	static const Cells &Board() { return SlotsModel::Inst().lastResult().viewReels; }
	static bool HasCell(ReelCell cell);
	static int ReelCount() { return int(Board().size()); }
	// The visible rows. A tall symbol fills them all.
	static int RowCount() { return Board().empty() ? 0 : int(Board()[0].size()); }

	// How many cells show the symbol, up to and including that reel.
	static int CountSymbols(int code, int lastColumn = ALL_REELS) { return CountSymbols(code, code, lastColumn); }
	static int CountSymbols(int firstCode, int lastCode, int lastColumn);
	// Counts the reels with such a symbol up to this one, from the left; 0 when this reel has none.
	static int CountReelsWith(int firstCode, int lastCode, int column);
	// Whether a count can still reach `needed` on the remaining reels, for symbols that may stand in any row.
	static bool CanReach(int needed, int landed, int column) { return landed + RowCount() * (ReelCount() - 1 - column) >= needed; }
};
}
