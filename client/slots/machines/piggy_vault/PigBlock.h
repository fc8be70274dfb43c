// Piggy Vault's pigs that merge into one: a block of cells.
#pragma once

#include "client/slots/framework/SlotsGameTypes.h"

namespace NS_PIGGYBANK {
using namespace NS_SLOTS;

// A merged pig, with its upper left cell and its size in cells.
struct PigBlock {
	static constexpr int ROWS = 3;

	int column, row, matrix_width, matrix_height;
	bool operator==(const PigBlock &) const = default;

	// Merges the largest block at least two cells high; of equals the taller, then the leftmost one; and so on. The others stay single.
	static std::vector<PigBlock> Merge(const Cells &board);

	static PigBlock Single(ReelCell cell)
	{
		return {.column = cell.ColumnIndex, .row = cell.RowIndex, .matrix_width = 1, .matrix_height = 1};
	}

	int Size() const { return matrix_width * matrix_height; }

	bool Has(ReelCell cell) const
	{
		const bool hasColumn = cell.ColumnIndex >= column && cell.ColumnIndex < column + matrix_width;
		return hasColumn && cell.RowIndex >= row && cell.RowIndex < row + matrix_height;
	}
};
}
