/*
 * Reads a win as one symbol and its cells.
 */
#include "WaysModel.h"

using namespace std;

namespace NS_SLOTS {
MachineModel::Win WaysModel::ReadWin(const Json &value) const
{
	return {Int(value, "symbol_item"), Get<vector<ReelCell>>(value, "symbol_index")};
}
}
