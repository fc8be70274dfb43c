/*
 * Decides what the reels show when a spin ends and which rewards hang above them. ParseTableCall
 * stores the wheel, the ids above the reels and the wins; SetupResultData then finds the full
 * reels, picks a drum effect and, if the reel must stop beside its result, the symbols next to it.
 * ResultSymbol shows that shifted picture, while FinalSymbol keeps to the true result. drumShow
 * carries these choices to the view until the next result or ForgetDrums.
 */
#include "VadudodAvuzModel.h"

#include "client/core/EventCenter.h"
#include "engine/core/Random.h"

using namespace std;

namespace NS_FORTUNE_DRUM {
namespace {
	using Define = VadudodAvuzDefine;
	constexpr int ROWS = 3, REELS = 5;
}

void VadudodAvuzModel::ParseTableCall(const Json &result)
{
	if(const Json *multiples = JsonObj(result, "wheel_multiple")) {
		wheelMultiple.clear();
		// The ids arrive as member names, so "12" becomes the key 12.
		for(const Json::Member &multiple : multiples->Members())
			wheelMultiple[atoi(multiple.name.c_str())] = Int(*multiples, multiple.name);
	}
	// An answer without a list leaves the current rewards in place.
	if(vector<int> list = Get<vector<int>>(result, "wheel_list"); !list.empty())
		spinWheelList = list;

	ParseWonJackpot(result);
	rewardWins = AnswerOf(result) == Answer::SPIN ? Long(result, "wheel_wins") : 0;
}

void VadudodAvuzModel::SetupResultData()
{
	LineModel::SetupResultData();
	// Cleared before the early return, or the effect of the last spin would shift a result that
	// has none.
	ForgetDrums();
	// The result that a new state shows was not won by this player.
	SlotsModel &model = SlotsModel::Inst();
	if(model.GetGameStatus() != BACK_CORRECT)
		return;
	// In free games the total of the paylines does not include the rewards.
	if(model.GetGameType() == FREE_GAME)
		model.AddToLastWin(exchange(rewardWins, 0));
	// The order matters: the effect depends on the full reels, and the neighbours depend on the
	// effect and its reel.
	FindFullColumns();
	drumShow.drumEffect = ChooseDrumEffect();
	if(Knocks())
		drumShow.neighbours = Neighbours();
	EventCenter::Trigger(VADUDODAVUZ_EVENT_TYPE::EVT_SETUP_COLUMN_RESULT_OK);
}

MachineModel::CellView VadudodAvuzModel::ResultSymbol(int column, int row) const
{
	const int knocks = Knocks();
	// knocks is tested first because DrumColumn throws when no reel is full.
	if(!knocks || column != DrumColumn())
		return LineModel::ResultSymbol(column, row);
	// With 2 knocks, view row 0 shows result row 2, and rows 1 and 2 show neighbours 0 and 1. With
	// -1, row 0 shows neighbour 2 and row 1 shows result row 0.
	const int knockedRow = row + knocks;
	const int neighbour = knocks > 0 ? knockedRow - ROWS : knockedRow + ROWS;
	if(neighbour >= 0 && neighbour < ssize(drumShow.neighbours))
		return {drumShow.neighbours[neighbour]};
	return LineModel::ResultSymbol(column, knockedRow);
}

int VadudodAvuzModel::GetReward(int column) const
{
	// The cast turns a negative column into a huge number, so this one test rejects it too.
	if(size_t(column) >= spinWheelList.size())
		return 0;
	auto found = wheelMultiple.find(spinWheelList[column]);
	return found == wheelMultiple.end() ? 0 : found->second;
}

void VadudodAvuzModel::ChooseRandomRewards()
{
	vector<int> ids;
	for(auto [id, multiple] : wheelMultiple) {
		// Negative entries lead to other games and 0 is no reward, so neither is drawn. With no
		// ids left the list stays empty and GetReward gives 0.
		if(multiple > 0)
			ids.push_back(id);
	}
	spinWheelList.clear();
	for(int i = 0; i < REELS && !ids.empty(); ++i)
		spinWheelList.push_back(Random::Pick(ids));
}

void VadudodAvuzModel::AddWheelWinToTotal()
{
	SlotsModel::Inst().AddToTotalWin(WheelWins());
	MarkJackpotSeen();
}

int VadudodAvuzModel::Knocks() const
{
	switch(drumShow.drumEffect) {
		case Define::NORMAL:
		case Define::WITH_BONUS_NORMAL: return 0;
		case Define::WITH_BONUS_UPSIDE: return 3;
		case Define::WITH_BONUS_BOTTOM: return -3;
		case Define::ONLY_WILD_CW_1: return 1;
		case Define::ONLY_WILD_CW_2: return 2;
		case Define::ONLY_WILD_CCW_1: return -1;
		case Define::ONLY_WILD_CCW_2: return -2;
	}
	return 0;
}

void VadudodAvuzModel::FindFullColumns()
{
	for(int column = 0; column < ReelCount(); ++column) {
		const vector<int> &cells = Board()[column];
		const auto wilds = ranges::count(cells, int(Define::SYMBOL_WILD));
		const auto drums = ranges::count(cells, int(Define::SYMBOL_SCATTER));
		// Three wilds count as a wild reel only. Two wilds and a drum, or three drums, make a reel
		// that wins its reward.
		if(wilds >= ROWS)
			drumShow.fullWildColumns.push_back(column);
		else if(wilds + drums >= ROWS)
			drumShow.fullWildOrBonusColumns.push_back(column);
	}
}

VadudodAvuzDefine::DRUM_EFFECT VadudodAvuzModel::ChooseDrumEffect() const
{
	constexpr int NORMAL_IN_TEN = 6;
	if(!drumShow.fullWildOrBonusColumns.empty()) {
		const vector<int> &cells = Board()[drumShow.fullWildOrBonusColumns[0]];
		// Only a single reel with its drum at the top or bottom can be knocked, and then in four
		// cases out of ten: Range gives 0 to 9, and 0 to 5 stay normal.
		if(drumShow.fullWildOrBonusColumns.size() > 1 || cells[1] == Define::SYMBOL_SCATTER || Random::Range(0, 10) < NORMAL_IN_TEN)
			return Define::WITH_BONUS_NORMAL;
		// The side is chosen so that the drum arrives with the last knock: a drum in row 0 comes
		// down from above, one in row 2 comes up from below.
		return cells[0] == Define::SYMBOL_SCATTER ? Define::WITH_BONUS_UPSIDE : Define::WITH_BONUS_BOTTOM;
	}

	if(drumShow.fullWildColumns.size() != 1)
		return Define::NORMAL;
	// Each of these effects is as likely as the others.
	static constexpr Define::DRUM_EFFECT EFFECTS[]{
		Define::ONLY_WILD_CCW_2, Define::ONLY_WILD_CCW_1, Define::ONLY_WILD_CW_2, Define::ONLY_WILD_CW_1, Define::NORMAL};
	// Four of the five entries knock the reel, by one or two symbols.
	return Random::Pick(EFFECTS);
}

vector<int> VadudodAvuzModel::Neighbours() const
{
	const int column = DrumColumn();
	const SlotsModel &model = SlotsModel::Inst();
	const Cells &strips = model.GetGameType() == FREE_GAME ? model.state().roller_free : model.state().roller_normal;
	// A reel without a strip gets an empty one, and its neighbours are then all random.
	const vector<int> strip = size_t(column) < strips.size() ? strips[column] : vector<int>();
	const vector<int> &cells = Board()[column];
	const int length = int(strip.size());
	auto symbolAt = [&](int i) { return strip[(i + length) % length]; };

	// The positions of the result on the strip.
	vector<int> stops;
	for(int i = 0; i < length; ++i) {
		if(symbolAt(i) == cells[0] && symbolAt(i + 1) == cells[1] && symbolAt(i + 2) == cells[2])
			stops.push_back(i);
	}
	// The same three symbols may occur at several places on the strip, and any of them will do.
	const int stop = Random::Pick(stops, 0);
	// A reel that slides down shows what follows the result, one that slides up what precedes it.
	// On a strip of 30 with stop 28 and positive knocks, first is 31, which wraps to positions 1,
	// 2 and 3.
	const int first = Knocks() > 0 ? stop + ROWS : stop - ROWS;

	vector<int> found;
	for(int i = 0; i < ROWS; ++i) {
		const int code = stops.empty() || length < ROWS ? 0 : symbolAt(first + i);
		// Further wilds beside the result would promise too much.
		const bool isPlain = code >= Define::SYMBOL_H1 && code <= Define::SYMBOL_L5;
		found.push_back(isPlain ? code : Define::GenerateRandomSymbolExpectWB());
	}
	return found;
}
}
