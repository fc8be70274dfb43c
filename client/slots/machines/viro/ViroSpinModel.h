// What the reels of the theatre show. Their purses bear numbers, which count in parts of the bet.
#pragma once

#include "ViroDefine.h"
#include "WaysModel.h"

namespace NS_SLOTS {
class ViroSpinModel : public WaysModel {
public:
	static bool IsScatterNumber(int code) { return code >= ViroDefine::SYMBOL_SCATTER && code <= ViroDefine::SYMBOL_SCATTER_GOLDEN; }
	View GetNextViewSymbol(int column) override;
	View GetResultSymbol(int column, int row) override;

	// What the purses had that brought the free games: a green one is worth as much.
	int fg_basic_score = 0;

protected:
	ViroSpinModel();
	int SetupRandomScatterNumber() const;

	// Of each cell; and what a purse may show in passing, by the bet.
	Cells scatter_multiple_list;
	std::map<int64_t, std::vector<int>> SCATTER_NUMBER;
};
}
