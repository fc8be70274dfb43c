#pragma once

#include "VadudodAvuzDefine.h"
#include "client/core/MachineRules.h"
#include "client/slots/lines/LineModel.h"

namespace NS_FORTUNE_DRUM {
// Dragon Drum's own data: a reward above each reel, which a reel full of wilds and drums wins.
class VadudodAvuzModel : public LineModel {
public:
	// Rewards that are no multiple of the bet; their plates have the same numbers.
	using enum DragonDrumRules::Reward;

	// How drums and wilds end the current spin.
	struct DrumShow {
		VadudodAvuzDefine::DRUM_EFFECT drumEffect = VadudodAvuzDefine::NORMAL;
		// Reels full of wilds and drums, and those full of wilds alone.
		std::vector<int> fullWildOrBonusColumns, fullWildColumns;
		// The symbols beside the result, visible until the knocks.
		std::vector<int> neighbours;
	};

	VadudodAvuzModel() { jackpotMultiples = {{Jackpot::MINI, 10}, {Jackpot::MINOR, 40}, {Jackpot::MAJOR, 1000}, {Jackpot::GRAND, 5000}}; }
	static VadudodAvuzModel &Inst() { return Service<VadudodAvuzModel>(); }

	void ParseTableCall(const Json &result) override;
	void SetupResultData() override;
	CellView ResultSymbol(int column, int row) const override;
	CellView FinalSymbol(int column, int row) const override { return LineModel::ResultSymbol(column, row); }
	// Cancels the drum effects of the result.
	void ForgetDrums() { drumShow = DrumShow(); }

	// The reward above the reel: a multiple of the bet, or a DragonDrumRules::Reward; 0 for none.
	int GetReward(int column) const;
	// Puts random coins above the reels before the first spin.
	void ChooseRandomRewards();
	// Whether the reward above the reel leads to another game.
	bool CheckTransToSpecialByColumn(int column) const { return GetReward(column) < 0; }
	// Whether the player has yet to turn the wheel.
	bool CheckTransToFortune() const { return !HasSeenJackpot() && wonJackpot(); }
	// The wheel has turned: its jackpot is part of the total win from now on.
	void AddWheelWinToTotal();

	// The reel that the drums knock into place, and by how many symbols: positive for down, negative for up.
	int DrumColumn() const
	{
		return (drumShow.fullWildOrBonusColumns.empty() ? drumShow.fullWildColumns : drumShow.fullWildOrBonusColumns).at(0);
	}

	int Knocks() const;

	// The machine has no symbol that counts across all reels.
	int ScatterCode() const override { return 0; }

	Owned<DrumShow, VadudodAvuzModel> drumShow;

private:
	void FindFullColumns();
	VadudodAvuzDefine::DRUM_EFFECT ChooseDrumEffect() const;
	std::vector<int> Neighbours() const;

	// The multiples on the wheel, by the server's ids.
	std::map<int, int> wheelMultiple;
	// The id above each reel.
	std::vector<int> spinWheelList;
	// The coins that the last spin has won above the reels.
	int64_t rewardWins = 0;
};
}
