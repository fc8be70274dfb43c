// What only this machine has: pigs, how many games three banks or more bring, and wilds that are as high as the reels.
#pragma once

#include "LineModel.h"
#include "MachineRules.h"
#include "SlotsGameTypes.h"

namespace NS_PIGGYBANK {
using namespace NS_SLOTS;

class PiggybankModel : public LineModel {
public:
	// On a strip a big wild comes in from its foot: that, its middle, its top. A result has its first code in every row.
	enum PB_REAL_SYMBOL_NUMBER { SYMBOL_NULL = 0, SYMBOL_WILD = 1101, SYMBOL_WILD_BIG = 1102, SYMBOL_WILD_BIG_DOWN = 1103, SYMBOL_SCATTER = 1201, SYMBOL_BONUS = 1501 };
	// Pigs that are paid together: their cells, row by row, and so many times the bet, or the name of a jackpot.
	struct WinLine {
		std::vector<WinSymbolWrapper1> bonus_index;
		Text bonus_multiple;
	};

	PiggybankModel() { jackpotMultiple = {{"mini", 50}, {"minor", 100}, {"major", 500}, {"grand", 5000}}; }
	static PiggybankModel &Inst() { return Service<PiggybankModel>(); }

	void ParseTableCall(const Json &result) override;
	View GetNextViewSymbol(int column) override;
	// In free games a big wild covers its reel.
	View GetFinalSymbol(int column, int row) override;
	// By how many cells the one in that reel slides down to do so, or up when it lies below 0.
	int getBigWildMove(int column) const;

	// The choice that the banks on the reels bring.
	int getFreeGameCntByScatterCnt() const;
	int getBonusGameCntByScatterCnt() const;
	bool WinsChoice() const override { return CountScatters() >= SCATTERS && !IsBonusGame(); }
	bool IsNearWin(int lastColumn) const override;
	bool IsHope(int code, int column) const override;

	int64_t GetPrize(const Text &multiple) const;
	std::vector<WinLine> m_winLines;

	Text GetAudioFile(const Text &name) const override;
	Text AudioBundle() const override { return "pig_audio"; }
	int Scatter() const override { return SYMBOL_SCATTER; }
	int Tall() const override { return SYMBOL_WILD_BIG; }

private:
	Win ReadWin(const Json &value) const override;

	// So many bring their game by themselves.
	static constexpr int PIGS = MachineRules::HELD;
};
}
