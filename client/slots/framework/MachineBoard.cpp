/*
 * Counts the last result's symbols whose codes lie in an inclusive range, reel by reel from the
 * left.
 */
#include "MachineBoard.h"

using namespace std;

namespace NS_SLOTS {
bool MachineBoard::HasCell(ReelCell cell)
{
	if(cell.ColumnIndex < 0 || cell.ColumnIndex >= ReelCount())
		return false;
	return cell.RowIndex >= 0 && cell.RowIndex < ssize(Board()[cell.ColumnIndex]);
}

int MachineBoard::CountSymbols(int firstCode, int lastCode, int lastColumn)
{
	int count = 0;
	for(int i = 0; i <= lastColumn && i < ReelCount(); ++i)
		count += int(ranges::count_if(Board()[i], [=](int code) { return code >= firstCode && code <= lastCode; }));
	return count;
}

int MachineBoard::CountReelsWith(int firstCode, int lastCode, int column)
{
	auto bringsMore = [=](int reel) { return CountSymbols(firstCode, lastCode, reel) > CountSymbols(firstCode, lastCode, reel - 1); };
	int reels = 0;
	for(int i = 0; i <= column; ++i) {
		if(bringsMore(i))
			++reels;
	}
	// With 2, 0 and 1 such symbols on the first three reels, columns 0, 1 and 2 give 1, 0 and 2.
	return bringsMore(column) ? reels : 0;
}
}
