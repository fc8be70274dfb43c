// What only this machine has: candies that hang above the reels, and pay when gifts shake them down.
#pragma once

#include "LineModel.h"

namespace NS_SLOTS {
class ChristmasModel : public LineModel {
public:
	enum Symbol { WILD = 1101, SCATTER = 1201, BONUS = 1202 };

	static ChristmasModel &Inst() { return Service<ChristmasModel>(); }

	void ParseTableCall(const Json &result) override;
	Text GetAudioFile(const Text &name) const override;
	int Scatter() const override { return SCATTER; }

	// What each candy says, 0 where none hangs, and what they have won together.
	std::vector<int> CandyResult;
	int64_t CandyWin = 0;
};
}
