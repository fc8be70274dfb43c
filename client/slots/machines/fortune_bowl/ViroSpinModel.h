#pragma once

#include "ViroDefine.h"
#include "client/slots/ways/WaysModel.h"

namespace NS_SLOTS {
// The symbols on Fortune Bowl's reels. Purses have numbers, which are parts of the bet.
class ViroSpinModel : public WaysModel {
public:
	void ParseTableCall(const Json &result) override;
	static bool IsScatterNumber(int code) { return code >= ViroDefine::SYMBOL_SCATTER && code <= ViroDefine::SYMBOL_SCATTER_GOLDEN; }
	CellView NextSymbol(int column) override;
	CellView ResultSymbol(int column, int row) const override;

	// The sum of the purses that won the free games. Each green purse is worth as much.
	Owned<int, ViroSpinModel> fg_basic_score = 0;

protected:
	ViroSpinModel();

private:
	// A number for a purse that passes by.
	int SetupRandomScatterNumber() const;

	// The number of each cell.
	Cells scatter_multiple_list;
	// The numbers of purses that pass by, by bet.
	std::map<int64_t, std::vector<int>> SCATTER_NUMBER;
};
}
