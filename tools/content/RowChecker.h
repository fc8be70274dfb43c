#pragma once

#include "Mistakes.h"
#include "client/tables/RawTable.h"

namespace Rivu {
// Compares the rows of a table: where one of them breaks what all others keep, it was copied and not changed, or mistyped.
class RowChecker {
public:
	RowChecker(Text table, std::span<const Config::RowReader> rows, Mistakes &mistakes)
		: file(std::move(table)), rows(rows), mistakes(mistakes)
	{}
	void Check();

private:
	// A cell that is not empty, with the first one of its row, by which tables know the row.
	struct Cell {
		Text word, row;
	};
	using Column = std::vector<Cell>;

	Column ColumnAt(size_t index) const;
	// The checks return whether all is well.
	bool CheckNumbers(const Text &title, const Column &column);
	void CheckCopies(const Text &title, const Column &column);
	void CheckOrder(const Text &title, const Column &column);
	void CheckTwins(size_t first, size_t second);
	void CheckPairs(size_t first, size_t second);
	void CheckNets(size_t shot, size_t net);
	void CheckStems(size_t own, size_t other);
	void CheckFlags(const Text &title, size_t index);
	void CheckChances(const Text &title, const Column &column);
	void CheckIcons();
	void CheckAmounts(size_t thing, size_t number);
	void CheckGoals();
	void Report(const Text &row, const Text &what) { mistakes.Report(file, RowOf(row), what); }

	const Text file;
	const std::span<const Config::RowReader> rows;
	Mistakes &mistakes;
};
}
