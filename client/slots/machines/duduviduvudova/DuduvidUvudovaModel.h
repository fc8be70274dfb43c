// What only this machine has: coins that say what they are worth, and free games whose wilds carry a multiple.
#pragma once

#include "WaysModel.h"

namespace NS_SLOTS {
class DuduvidUvudovaModel : public WaysModel {
public:
	// A wild's multiple is its distance from the number before it. A strip only says that there is a coin.
	enum Symbol { WILD = 1101, WILD_LAST = 1105, SCATTER = 1201, BONUS = 1401, COIN = 1501, MINI = 1511, GRAND = 1514 };
	static constexpr int MYSTERY = 4;

	DuduvidUvudovaModel() { jackpotMultiple = {{"mini", 50}, {"minor", 100}, {"major", 500}, {"grand", 5000}}; }
	static DuduvidUvudovaModel &Inst() { return Service<DuduvidUvudovaModel>(); }

	void ParseTableCall(const Json &result) override;
	static bool IsHeld(int code) { return code >= COIN && code <= GRAND; }
	static int64_t GetWinCoins(int code);
	View GetNextViewSymbol(int column) override;
	View GetResultSymbol(int column, int row) override;

	bool WinsChoice() const override { return CountScatters() >= SCATTERS; }
	bool IsNearWin(int lastColumn) const override;
	bool IsHope(int code, int column) const override;
	Text GetAudioFile(const Text &name) const override;

	// What the player has chosen: 1 to 4, the last one a surprise; how many free games, and the multiples of their wilds.
	int WildType = 0, WildFreeNum = 0, WildX = 0, WildY = 0;

private:
	static constexpr int COINS = 6;
};
}
