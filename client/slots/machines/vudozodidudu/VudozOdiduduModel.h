// What only this machine has: a star on every reel brings free games, in which wins count more from spin to spin.
#pragma once

#include "WaysModel.h"

namespace NS_SLOTS {
class VudozOdiduduModel : public WaysModel {
public:
	enum Symbol { SEVEN = 1001, CHERRY = 1008, WILD = 1101, SCATTER = 1201 };

	static VudozOdiduduModel &Inst() { return Service<VudozOdiduduModel>(); }

	void ParseTableCall(const Json &result) override;
	void SetupResultData() override;
	// Whether each of the first reels has a star; 0 stands for all.
	bool CheckFreeGame(int checkCount = 0) const;
	bool IsHope(int code, int column) const override { return code != SCATTER || CheckFreeGame(column + 1); }
	// The last reel is worth a long look when all others have one.
	std::vector<float> GetDelayStopTimeList() const override;
	Text GetAudioFile(const Text &name) const override;

	// By how much wins count more with each free game, and how much they count now.
	int AddNumber = 0, TotalNumber = 0;

private:
	int ReplaceScatterSymbolId(int column, int row) const;
};
}
