// What only the candies' machine has: what the server says of the candies above the reels, and of reels that stay.
#pragma once

#include "ChristmasDefine.h"
#include "LineModel.h"

namespace NS_CHRISTMAS {
class ChristmasModel : public LineModel {
public:
	static ChristmasModel &Inst() { return Service<ChristmasModel>(); }

	void ParseTableCall(const Json &result) override;
	void SetupResultData() override;
	int Scatter() const override { return ChristmasDefine::SYMBOL_SCATTER; }

	// The player sees others, for they mean nothing.
	std::vector<int> CandyResult;
	int64_t CandyWin = 0;
	// Full of wilds until the free games are over.
	std::vector<int> wildReels;
};
}
