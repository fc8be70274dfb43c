// What only this machine has: scatters with a number on them. It counts in parts of the bet, and the features collect it.
#pragma once

#include "SlotsGameTypes.h"
#include "WaysModel.h"

namespace NS_SLOTS {
class ViroModel : public WaysModel {
public:
	enum Symbol { FIRST = 1001, LAST = 1008, ADDED_SPIN = 1099, WILD = 1101, ANY = 1401, SCATTER = 1501, SCATTER_GREEN, SCATTER_GOLDEN };
	// A number of 88 is worth the bet.
	static constexpr int PARTS = 88;
	// So many scatters bring the choice between two games.
	static constexpr int ENOUGH = 6;

	ViroModel();
	static ViroModel &Inst() { return Service<ViroModel>(); }

	void ParseTableCall(const Json &result) override;
	static bool IsScatterNumber(int code) { return code >= SCATTER && code <= SCATTER_GOLDEN; }
	View GetNextViewSymbol(int column) override;
	View GetResultSymbol(int column, int row) override;
	// How many ingots each wild throws into the bowl.
	static int GetYuanBaoCount();
	static int64_t CoinsFor(int number) { return SlotsModel::Inst().GetBetPower() * number / PARTS; }

	int Scatter() const override { return SCATTER; }
	bool WinsChoice() const override { return CountScatters() >= ENOUGH; }
	bool IsNearWin(int) const override { return false; }
	bool IsHope(int code, int column) const override;
	bool IsPlaySingleLineEffect() const override;
	Text GetAudioFile(const Text &name) const override;

	// Of the scatters that have brought the free games, and of those that have come in them.
	int fg_basic_score = 0, fg_total_score = 0;
	int bonus_total_count = 0;

private:
	int SetupRandomScatterNumber() const;

	// Of each cell; and what a scatter may show in passing, by the bet.
	Cells scatter_multiple_list;
	std::map<int64_t, std::vector<int>> SCATTER_NUMBER;
};
}
