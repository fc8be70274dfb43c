#pragma once

#include "ViroSpinModel.h"
#include "client/core/MachineRules.h"

namespace NS_SLOTS {
// The features of Fortune Bowl, and the numbers that they have collected.
class ViroModel : public ViroSpinModel {
public:
	// The number of a purse that is worth one bet.
	static constexpr int BET_NUMBER = FortuneBowlRules::BET_PURSE_NUMBER;
	// The number of purses that win the choice between two games.
	static constexpr int NEEDED_PURSES = HoldGameRules::SYMBOLS_TO_BEGIN;
	// The lowest bet at which wilds throw ingots into the bowl, and at which the bowl can pay its least jackpot.
	static constexpr int64_t BOWL_MINI_BET = 2200;
	// The ingots that a wild throws at that bet.
	static constexpr int MIN_INGOTS = 3;

	ViroModel() { jackpotMultiples = JackpotMultiples::Usual(); }
	static ViroModel &Inst() { return Service<ViroModel>(); }

	void ParseTableCall(const Json &result) override;
	// How many ingots each wild throws into the bowl: more for each jackpot that the bet opens.
	static int GetYuanBaoCount();
	static int64_t CoinsFor(int number) { return SlotsModel::Inst().GetBetPower() * number / BET_NUMBER; }

	// The free games have ended: adds what their purses have collected to the total win, which the server sends without it.
	void AddPursesToTotalWin() { SlotsModel::Inst().AddToTotalWin(CoinsFor(fg_total_score)); }

	int ScatterCode() const override { return ViroDefine::SYMBOL_SCATTER; }
	bool WinsChoice() const override { return CountScatters() >= NEEDED_PURSES; }
	bool IsNearWin(int) const override { return false; }
	bool CanHelpWin(int code, int column) const override;

	// The numbers collected in the free games.
	Owned<int, ViroModel> fg_total_score = 0;
	// All spins of the bonus game.
	Owned<int, ViroModel> bonus_total_count = 0;
};
}
