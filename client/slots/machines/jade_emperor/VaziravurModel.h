// Jade Emperor's own data: coins with an amount, and wilds that smile when they stand above each other.
#pragma once

#include "client/core/MachineRules.h"
#include "client/slots/lines/LineModel.h"

namespace NS_VAZIRAVUR {
using namespace NS_SLOTS;

// Random symbols for rolling reels.
struct VaziravurUtil {
	// The greatest coin never passes by.
	static int ProduceRandomCoinSymbol();
	// Any symbol without a meaning of its own.
	static int ProduceRandomUniversalSymbol();
};

// The result, with its coins and smiles.
class VaziravurModel : public LineModel {
public:
	// SYMBOL_COIN is any coin: strips do not say which. Two series of coins begin with FIRST_COIN and SECOND_SERIES.
	enum VAZIRAVUR_SYMBOL_NUMBER {
		SYMBOL_WILD = 1101,
		SYMBOL_SCATTER = 1201,
		SYMBOL_COIN = 1401,
		FIRST_COIN = 1501,
		MINI = 1511,
		GRAND = 1514,
		SECOND_SERIES = 1521,
		SECOND_GRAND = SECOND_SERIES + GRAND - FIRST_COIN
	};

	// The middle of the big symbol.
	static constexpr int MIDDLE_COLUMN = 2;

	// Two or three wilds of a reel, from that row down.
	struct Smile {
		int column, row, count;
	};

	VaziravurModel() { jackpotMultiples = JackpotMultiples::Usual(); }
	static VaziravurModel &Inst() { return Service<VaziravurModel>(); }

	static bool IsCoin(int code) { return code > SYMBOL_COIN; }
	// Whether the big symbol of the free games covers the reel.
	static bool IsUnderBigSymbol(int column) { return std::abs(column - MIDDLE_COLUMN) <= 1; }
	// The two series of coins share their pictures.
	static int PictureCodeOf(int code) { return code >= SECOND_SERIES ? code - SECOND_SERIES + FIRST_COIN : code; }
	// The jackpot that a coin of either series pays; none for other symbols.
	static std::optional<Jackpot> JackpotOf(int code);
	// What a coin pays at the current bet; 0 for other symbols.
	int64_t GetWinCoins(int code) const;
	int CountCoins(int lastColumn = ALL_REELS) const override { return CountSymbols(FIRST_COIN, INT_MAX, lastColumn); }
	// How many reels up to this one have coins; 0 when this one has none.
	int GetCoinColumnEffect(int column) const { return CountReelsWith(FIRST_COIN, INT_MAX, column); }

	void SetupResultData() override;
	CellView NextSymbol(int column) override;
	CellView ResultSymbol(int column, int row) const override;
	// Smiling wilds are parts of one picture.
	CellView FinalSymbol(int column, int row) const override;
	const std::vector<Smile> &GetSmileEffectList() const { return smiles; }
	// Whether the board has one of the greatest coins, or is full.
	bool JudgeGrandEffect() const { return CountSymbols(GRAND) || CountSymbols(SECOND_GRAND) || AreAllCellsHeld(); }

	std::vector<float> GetDelayStopTimeList() const override;
	bool IsNearWin(int lastColumn) const override;
	bool CanHelpWin(int code, int column) const override;

private:
	static constexpr int NEEDED_COINS = HoldGameRules::SYMBOLS_TO_BEGIN;

	std::vector<Smile> smiles;
};
}
