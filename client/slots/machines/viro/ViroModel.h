// What the theatre's games lead to, and what they have collected.
#pragma once

#include "MachineRules.h"
#include "ViroSpinModel.h"

namespace NS_SLOTS {
class ViroModel : public ViroSpinModel {
public:
	// A number of 88 is worth the bet.
	static constexpr int PARTS = MachineRules::PURSE_OF_A_BET;
	// So many purses bring the choice between two games.
	static constexpr int ENOUGH = MachineRules::HELD;

	ViroModel() { jackpotMultiple = {{"mini", 50}, {"minor", 100}, {"major", 500}, {"grand", 5000}}; }
	static ViroModel &Inst() { return Service<ViroModel>(); }

	void ParseTableCall(const Json &result) override;
	// How many ingots each wild throws into the bowl: none without a jackpot to win, and one more for each that the bet opens.
	static int GetYuanBaoCount();
	static int64_t CoinsFor(int number) { return SlotsModel::Inst().GetBetPower() * number / PARTS; }

	int Scatter() const override { return ViroDefine::SYMBOL_SCATTER; }
	bool WinsChoice() const override { return CountScatters() >= ENOUGH; }
	bool IsNearWin(int) const override { return false; }
	bool IsHope(int code, int column) const override;
	Text GetAudioFile(const Text &name) const override;

	// What has been collected in the free games, and how many spins the game that holds purses has had so far.
	int fg_total_score = 0, bonus_total_count = 0;
};
}
