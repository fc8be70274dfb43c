#include "WaysModel.h"

using namespace std;

namespace NS_SLOTS {
MachineModel::Win WaysModel::ReadWin(const Json &value) const
{
	Win ways{Int(value, "symbol_item"), {}};
	for(const vector<int> &cell : Get<Cells>(value, "symbol_index")) {
		if(cell.size() == 2)
			ways.cells.push_back({cell[0], cell[1]});
	}
	return ways;
}
}
