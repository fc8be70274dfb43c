/*
 * Turns the server's answers into what the reels, the drums and the rewards above the reels show.
 * ParseTableCall takes in the rewards and a won wheel jackpot, and SetupResultData then looks for
 * full reels and draws a drum effect. That effect decides through Knocks() how far the drum reel
 * stands off its result, and GetResultSymbol fills the gap from neighbours. The effect, the two
 * column lists and neighbours therefore belong to one result and have to change together.
 */
#include "VadudodAvuzModel.h"

#include "EventCenter.h"
#include "Random.h"

using namespace std;

namespace NS_FORTUNE_DRUM {
namespace {
	using Define = VadudodAvuzDefine;
	constexpr int ROWS = 3, REELS = 5;
}

void VadudodAvuzModel::ParseTableCall(const Json &result)
{
	ParseJackpots(result);
	if(const Json *multiples = JsonObj(result, "wheel_multiple")) {
		wheelMultiple.clear();
		for(const auto &[id, multiple] : multiples->Members())
			ReadValue(multiple, wheelMultiple[atoi(id.c_str())]);
	}
	// A result without a list leaves the rewards that already hang there.
	if(vector<int> list = Get<vector<int>>(result, "wheel_list"); !list.empty())
		spinWheelList = list;
	// Any other call may still tell the jackpot while the wheel has not been turned; once it has,
	// only the next spin brings one, as it clears hasTurned.
	bool isSpin = Get<Text>(result, "action") == "spin", isNew = isSpin || !hasTurned;
	hasTurned &= !isSpin;
	wheelJackpotType = isNew ? String(result, "jackpot_type") : "";
	wheelJackpotWins = isNew ? Long(result, "jackpot_wins") : 0;
	if(!isSpin)
		return;
	// In free games the total of the paylines does not include the rewards.
	SlotsModel &model = SlotsModel::Inst();
	if(model.GetGameType() == FREE_GAME)
		model.once_win_chip += Long(result, "wheel_wins");
}

void VadudodAvuzModel::ForgetDrums()
{
	drumEffect = Define::NORMAL;
	fullWildColumns.clear();
	fullWildOrBonusColumns.clear();
}

void VadudodAvuzModel::SetupResultData()
{
	LineModel::SetupResultData();
	// This comes before the status check, so that a result that stops there does not keep the
	// drums of the one before.
	ForgetDrums();
	// The first result that a table shows was not won by this player.
	if(SlotsModel::Inst().GetGameStatus() != BACK_CORRECT)
		return;
	ParseSpinResult();
	EventCenter::Trigger(VADUDODAVUZ_EVENT_TYPE::EVT_SETUP_COLUMN_RESULT_OK);
}

void VadudodAvuzModel::ParseSpinResult()
{
	for(int column = 0; column < int(results.size()); ++column) {
		const vector<int> &cells = results[size_t(column)];
		auto wilds = ranges::count(cells, int(Define::SYMBOL_WILD)), drums = ranges::count(cells, int(Define::SYMBOL_SCATTER));
		// Wild, drum, wild goes to the second list; three wilds only to the first.
		if(wilds >= ROWS)
			fullWildColumns.push_back(column);
		else if(wilds + drums >= ROWS)
			fullWildOrBonusColumns.push_back(column);
	}
	int draw = Random::Range(0, 10);
	if(!fullWildOrBonusColumns.empty()) {
		const vector<int> &cells = results[size_t(fullWildOrBonusColumns[0])];
		// A drum in the middle, a second such reel or six of the ten draws give the plain show.
		// Drum, wild, wild with a draw of 7 gives WITH_BONUS_UPSIDE.
		bool isPlain = fullWildOrBonusColumns.size() > 1 || cells[1] == Define::SYMBOL_SCATTER || draw < 6;
		drumEffect = isPlain ? Define::WITH_BONUS_NORMAL
			: cells[0] == Define::SYMBOL_SCATTER
			? Define::WITH_BONUS_UPSIDE
			: Define::WITH_BONUS_BOTTOM;
	}
	else if(fullWildColumns.size() == 1) {
		static constexpr Define::DRUM_EFFECT shows[]{
			Define::ONLY_WILD_CCW_2, Define::ONLY_WILD_CCW_1, Define::ONLY_WILD_CW_2, Define::ONLY_WILD_CW_1, Define::NORMAL};
		// Each show has two of the ten draws: 4 and 5 both give entry 2, ONLY_WILD_CW_2.
		drumEffect = shows[draw / 2];
	}
	if(int knocks = Knocks())
		neighbours = Neighbours(DrumColumn(), knocks > 0);
}

int VadudodAvuzModel::Knocks() const
{
	// The effect is the index, so this order must follow that of DRUM_EFFECT.
	static constexpr int knocks[]{0, 0, 3, -3, 1, 2, -1, -2};
	return knocks[drumEffect];
}

// The symbols beside the result on the strip, as if the reel had stopped early or late. More wilds would promise too much.
vector<int> VadudodAvuzModel::Neighbours(int column, bool isBelow) const
{
	const SlotsModel &model = SlotsModel::Inst();
	const Cells &strips = model.GetGameType() == FREE_GAME ? model.roller_free : model.roller_normal;
	const vector<int> strip = size_t(column) < strips.size() ? strips[size_t(column)] : vector<int>(), &cells = results[size_t(column)];
	int length = int(strip.size());
	// Wraps at both ends of the strip: with 20 symbols and a place of 18, the three below are 21,
	// 22 and 23, which are read at 1, 2 and 3.
	auto at = [&](int i) { return strip[size_t((i + length) % length)]; };
	vector<int> places;
	for(int i = 0; i < length; ++i)
		if(at(i) == cells[0] && at(i + 1) == cells[1] && at(i + 2) == cells[2])
			places.push_back(i);
	int place = places.empty() ? 0 : places[size_t(Random::Range(0, int(places.size())))];
	vector<int> beside;
	for(int i = 0; i < ROWS; ++i) {
		int code = places.empty() || length < ROWS ? int(Define::SYMBOL_WILD) : at(isBelow ? place + ROWS + i : place - ROWS + i);
		beside.push_back(code >= Define::SYMBOL_H1 && code <= Define::SYMBOL_L5 ? code : Define::GenerateRandomSymbolExpectWB());
	}
	return beside;
}

MachineModel::View VadudodAvuzModel::GetResultSymbol(int column, int row)
{
	int knocks = Knocks();
	if(!knocks || column != DrumColumn())
		return LineModel::GetResultSymbol(column, row);
	// With 2 knocks, row 0 shows result row 2, and rows 1 and 2 show neighbours 0 and 1. With -1,
	// row 0 shows neighbour 2, and rows 1 and 2 show result rows 0 and 1.
	row += knocks;
	int beside = knocks > 0 ? row - ROWS : row + ROWS;
	return beside >= 0 && beside < int(neighbours.size()) ? View{neighbours[size_t(beside)]} : LineModel::GetResultSymbol(column, row);
}

int VadudodAvuzModel::GetReward(int column) const
{
	if(size_t(column) >= spinWheelList.size())
		return 0;
	auto found = wheelMultiple.find(spinWheelList[size_t(column)]);
	return found == wheelMultiple.end() ? 0 : found->second;
}

// Takes only multiples above 0, so neither free games nor the wheel can hang there; the same
// reward may hang above several reels.
void VadudodAvuzModel::DrawRewards()
{
	vector<int> ids;
	for(auto [id, multiple] : wheelMultiple)
		if(multiple > 0)
			ids.push_back(id);
	spinWheelList.clear();
	for(int i = 0; i < REELS && !ids.empty(); ++i)
		spinWheelList.push_back(ids[size_t(Random::Range(0, int(ids.size())))]);
}
}
