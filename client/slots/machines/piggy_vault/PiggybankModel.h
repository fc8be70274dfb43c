#pragma once

#include "client/core/MachineRules.h"
#include "client/slots/framework/SlotsGameTypes.h"
#include "client/slots/lines/LineModel.h"

namespace NS_PIGGYBANK {
using namespace NS_SLOTS;

// Piggy Vault's own data: pigs, the number of spins for three or more banks, and wilds as high as the reels.
class PiggybankModel : public LineModel {
public:
	// SYMBOL_WILD_BIG, SYMBOL_NULL and SYMBOL_WILD_BIG_DOWN are the foot, the middle and the top of a big wild on a strip.
	// A result has SYMBOL_WILD_BIG in every row.
	enum PB_REAL_SYMBOL_NUMBER {
		SYMBOL_NULL = 0,
		SYMBOL_WILD = 1101,
		SYMBOL_WILD_BIG = 1102,
		SYMBOL_WILD_BIG_DOWN = 1103,
		SYMBOL_SCATTER = 1201,
		SYMBOL_BONUS = 1501
	};

	// Pigs that are paid together.
	struct WinLine {
		// The cells of the pigs, row by row.
		std::vector<ReelCell> bonus_index;
		// A multiple of the bet, or the name of a jackpot.
		Text bonus_multiple;
	};

	PiggybankModel() { jackpotMultiples = JackpotMultiples::Usual(); }
	static PiggybankModel &Inst() { return Service<PiggybankModel>(); }

	void ParseTableCall(const Json &result) override;
	CellView NextSymbol(int column) override;
	// In free games a big wild covers its reel.
	CellView FinalSymbol(int column, int row) const override;
	// By how many cells the reel's big wild slides down to cover the reel; negative for up.
	int BigWildShift(int column) const;

	// The spins that the banks win in each of the two games.
	int getFreeGameCntByScatterCnt() const;
	int getBonusGameCntByScatterCnt() const;
	bool WinsChoice() const override { return HasEnoughScatters() && !IsBonusGame(); }
	bool IsNearWin(int lastColumn) const override;
	bool CanHelpWin(int code, int column) const override;

	// The coins of a prize: a multiple of the bet, or the name of a jackpot.
	int64_t GetPrize(const Text &multiple) const;

	int ScatterCode() const override { return SYMBOL_SCATTER; }
	int TallCode() const override { return SYMBOL_WILD_BIG; }

	// The payout of the pigs, the smallest ones first.
	Owned<std::vector<WinLine>, PiggybankModel> m_winLines;

private:
	Win ReadWin(const Json &value) const override;

	// The number of pigs that start their game directly.
	static constexpr int NEEDED_PIGS = HoldGameRules::SYMBOLS_TO_BEGIN;
};
}
