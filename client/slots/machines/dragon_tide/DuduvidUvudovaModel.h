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

	DuduvidUvudovaModel()
	{
		jackpotMultiples = {{Jackpot::MINI, 50}, {Jackpot::MINOR, 100}, {Jackpot::MAJOR, 500}, {Jackpot::GRAND, 5000}};
	}

	static DuduvidUvudovaModel &Inst() { return Service<DuduvidUvudovaModel>(); }

	void ParseTableCall(const Json &result) override;
	static int64_t GetWinCoins(int code) { return SlotsModel::Inst().GetBetPower() * DuduvidUvudovaDefine::GetCoinPower(code); }
	CellView NextSymbol(int column) override;
	CellView ResultSymbol(int column, int row) const override;

	bool WinsChoice() const override { return HasEnoughScatters(); }
	bool IsNearWin(int lastColumn) const override { return WaysModel::IsNearWin(lastColumn) || CountCoins(lastColumn) >= NEEDED_COINS - 2; }
	bool CanHelpWin(int code, int column) const override;

	int CountCoins(int lastColumn = ALL_REELS) const override
	{
		return CountSymbols(DuduvidUvudovaDefine::SYMBOL_COIN, DuduvidUvudovaDefine::SYMBOL_GRAND, lastColumn);
	}

	Text GetAudioFile(const Text &name) const override;

	// The player's choice, as the server has it. The window shows the one that was pressed.
	Owned<int, DuduvidUvudovaModel> WildType = 0;
	// The free games that this choice has brought.
	Owned<int, DuduvidUvudovaModel> WildFreeNum = 0;
	// The multipliers of the wilds in those free games.
	Owned<int, DuduvidUvudovaModel> WildX = 0, WildY = 0;

private:
	// The coins that start the hold game.
	static constexpr int NEEDED_COINS = MachineRules::HOLD_GAME_SYMBOLS;
};
}
