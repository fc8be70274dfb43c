// What only this machine has: a star on every reel brings free games, in which wins count more from spin to spin.
#pragma once

#include "VudozOdiduduDefine.h"
#include "WaysModel.h"

namespace NS_SLOTS {
class VudozOdiduduModel : public WaysModel {
public:
	static VudozOdiduduModel &Inst() { return Service<VudozOdiduduModel>(); }

	void ParseTableCall(const Json &result) override;
	// Whether each of the first reels has a star; 0 stands for all.
	bool CheckFreeGame(int checkCount = 0) const;
	bool IsHope(int code, int column) const override { return code != Scatter() || CheckFreeGame(column + 1); }
	std::vector<float> GetDelayStopTimeList() const override;
	Text GetAudioFile(const Text &name) const override;

	// By how much wins count more with each free game, and how much they count now.
	int AddNumber = 0, TotalNumber = 0;
};
}
