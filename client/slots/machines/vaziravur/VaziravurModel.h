// What only this machine has: coins that say what they are worth, and wilds that smile where they stand above each other.
#pragma once

#include "LineModel.h"
#include "MachineRules.h"

namespace NS_VAZIRAVUR {
using namespace NS_SLOTS;

// What goes by while nothing depends on it.
struct VaziravurUtil {
	// The greatest coin is never promised.
	static int ProduceRandomCoinSymbol();
	static int ProduceRandomUniversalSymbol();
};

class VaziravurModel : public LineModel {
public:
	// A strip only says that there is a coin.
	enum VAZIRAVUR_SYMBOL_NUMBER { SYMBOL_WILD = 1101, SYMBOL_SCATTER = 1201, SYMBOL_COIN = 1401, COIN = 1501, MINI = 1511, GRAND = 1514, SECOND_COIN = 1521 };
	// Two or three wilds of a reel, from that row down.
	struct Smile { int column, row, count; };

	VaziravurModel() { jackpotMultiple = {{"mini", 50}, {"minor", 100}, {"major", 500}, {"grand", 5000}}; }
	static VaziravurModel &Inst() { return Service<VaziravurModel>(); }

	static bool IsCoin(int code) { return code > SYMBOL_COIN; }
	// There are two families of coins. Both look like the first one.
	static int LookOf(int code) { return code >= SECOND_COIN ? code - SECOND_COIN + COIN : code; }
	static int64_t GetWinCoins(int code);
	int CountCoins(int lastColumn = INT_MAX) const override { return CountSymbols(COIN, INT_MAX, lastColumn); }
	int GetCoinColumnEffect(int column) const { return ReelWith(COIN, INT_MAX, column); }

	void SetupResultData() override;
	View GetNextViewSymbol(int column) override;
	View GetResultSymbol(int column, int row) override;
	// Those that smile are one picture.
	View GetFinalSymbol(int column, int row) override;
	const std::vector<Smile> &GetSmileEffectList() const { return smiles; }
	// One of the greatest coins, or all fifteen.
	bool JudgeGrandEffect() const { return CountSymbols(GRAND) || CountSymbols(GRAND - COIN + SECOND_COIN) || IsFull(); }

	std::vector<float> GetDelayStopTimeList() const override;
	bool IsNearWin(int lastColumn) const override;
	bool IsHope(int code, int column) const override;
	Text GetAudioFile(const Text &name) const override;

private:
	static constexpr int COINS = MachineRules::HELD;

	std::vector<Smile> smiles;
};
}
