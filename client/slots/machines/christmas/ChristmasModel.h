// What only this machine has: candies that hang above the reels.
#pragma once

#include "LineModel.h"

namespace NS_SLOTS {
class ChristmasModel : public LineModel {
public:
	enum Symbol { WILD = 1101, SCATTER = 1201, GIFT = 1202 };

	static ChristmasModel &Inst() { return Service<ChristmasModel>(); }

	void ParseTableCall(const Json &result) override;
	Text GetAudioFile(const Text &name) const override;
	int Scatter() const override { return SCATTER; }

	// What the server says of them. The player sees others, for they mean nothing.
	std::vector<int> CandyResult;
	int64_t CandyWin = 0;
};
}
