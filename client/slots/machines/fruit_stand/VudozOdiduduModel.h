#pragma once

#include "VudozOdiduduDefine.h"
#include "client/slots/ways/WaysModel.h"

namespace NS_SLOTS {
// Fruit Stand's own data: a star on every reel wins free games, whose multiplier rises with each game.
class VudozOdiduduModel : public WaysModel {
public:
	static VudozOdiduduModel &Inst() { return Service<VudozOdiduduModel>(); }

	void ParseTableCall(const Json &result) override;
	// Whether each reel has a star, or each of the first ones.
	bool CheckFreeGame(std::optional<int> firstReels = std::nullopt) const;
	bool CanHelpWin(int code, int column) const override { return code != ScatterCode() || CheckFreeGame(column + 1); }
	std::vector<float> GetDelayStopTimeList() const override;

	// By how much the multiplier rises with each free game.
	Owned<int, VudozOdiduduModel> AddNumber = 0;
	// The current multiplier.
	Owned<int, VudozOdiduduModel> TotalNumber = 0;
};
}
