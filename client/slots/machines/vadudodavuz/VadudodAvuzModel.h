// What only this machine has: a reward above each reel. A reel full of wilds and drums gets the one above it.
#pragma once

#include "LineModel.h"
#include "VadudodAvuzDefine.h"

namespace NS_FORTUNE_DRUM {
class VadudodAvuzModel : public LineModel {
public:
	// What a reward is when it is no multiple of the bet.
	enum Reward { FREE_GAMES = -2, WHEEL };

	VadudodAvuzModel() { jackpotMultiple = {{"mini", 10}, {"minor", 40}, {"major", 1000}, {"grand", 5000}}; }
	static VadudodAvuzModel &Inst() { return Service<VadudodAvuzModel>(); }

	void ParseTableCall(const Json &result) override;
	void SetupResultData() override;
	View GetResultSymbol(int column, int row) override;
	View GetFinalSymbol(int column, int row) override { return LineModel::GetResultSymbol(column, row); }
	// No drum shows after all.
	void ForgetDrums();

	// What hangs above that reel: a multiple of the bet, or a Reward. 0 when nothing does.
	int GetReward(int column) const;
	// Coins of any worth, before the first spin.
	void DrawRewards();
	bool CheckTransToSpecialByColumn(int column) const { return GetReward(column) < 0; }
	bool CheckTransToFortune() const { return !hasTurned && !wheelJackpotType.empty() && wheelJackpotWins > 0; }
	// The table tells a jackpot until the next spin, for whoever has left before he turned the wheel.
	bool hasTurned = false;
	// The reel that is knocked into place, and by how many symbols: down above 0, up below.
	int DrumColumn() const { return (fullWildOrBonusColumns.empty() ? fullWildColumns : fullWildOrBonusColumns).at(0); }
	int Knocks() const;

	VadudodAvuzDefine::DRUM_EFFECT drumEffect = VadudodAvuzDefine::NORMAL;
	// Nothing but wilds; and with a drum among them.
	std::vector<int> fullWildColumns, fullWildOrBonusColumns;

	// Nothing is collected over all reels here.
	int Scatter() const override { return 0; }
	Text GetAudioFile(const Text &name) const override { return VadudodAvuzDefine::GetAudioFile(name); }

private:
	void ParseSpinResult();
	std::vector<int> Neighbours(int column, bool isBelow) const;

	std::map<int, int> wheelMultiple;
	std::vector<int> spinWheelList;
	// What is seen beside the result until the knocks have come.
	std::vector<int> neighbours;
};
}
