#pragma once

#include "DuduvidUvudovaDefine.h"
#include "client/core/MachineRules.h"
#include "client/slots/ways/WaysModel.h"

namespace NS_SLOTS {
// Dragon Tide's own data: coins with an amount, and free games whose wilds have a multiplier.
class DuduvidUvudovaModel : public WaysModel {
public:
	// The choice whose numbers the server draws.
	static constexpr int MYSTERY = 4;

	DuduvidUvudovaModel() { jackpotMultiples = JackpotMultiples::Usual(); }
	static DuduvidUvudovaModel &Inst() { return Service<DuduvidUvudovaModel>(); }

	void ParseTableCall(const Json &result) override;
	// What a coin or a jackpot pays at the current bet; 0 for other symbols.
	int64_t GetWinCoins(int code) const;
	CellView NextSymbol(int column) override;
	CellView ResultSymbol(int column, int row) const override;

	bool WinsChoice() const override { return HasEnoughScatters(); }
	bool IsNearWin(int lastColumn) const override { return WaysModel::IsNearWin(lastColumn) || CountCoins(lastColumn) >= NEEDED_COINS - 2; }
	bool CanHelpWin(int code, int column) const override;

	int CountCoins(int lastColumn = ALL_REELS) const override
	{
		return CountSymbols(DuduvidUvudovaDefine::SYMBOL_COIN, DuduvidUvudovaDefine::SYMBOL_GRAND, lastColumn);
	}

	// The free games that the player has chosen, as the server has told them.
	struct ChosenGames {
		// The choice itself. The window shows the one that was pressed.
		int WildType = 0;
		// The number of games.
		int WildFreeNum = 0;
		// The multipliers of their wilds.
		int WildX = 1, WildY = 1;
	};
	Owned<ChosenGames, DuduvidUvudovaModel> chosenGames;

private:
	// The coins that start the hold game.
	static constexpr int NEEDED_COINS = HoldGameRules::SYMBOLS_TO_BEGIN;
};
}
