/*
 * Gives the purses on the reels their numbers. Those of the result come cell by cell from the
 * server and are read in ResultSymbol; those that only pass by get a random number in NextSymbol,
 * from a list that belongs to the current bet. The constructor fills these lists, and
 * ParseTableCall replaces them when the server sends its own.
 */
#include "ViroSpinModel.h"

#include "client/slots/framework/SlotsGameTypes.h"
#include "engine/core/Random.h"

using namespace std;

namespace NS_SLOTS {
void ViroSpinModel::ParseTableCall(const Json &result)
{
	scatter_multiple_list = Get<Cells>(result, "scatter_multiple_hash", scatter_multiple_list);
	if(const Json *types = JsonObj(result, "scatter_type_hash")) {
		// The server's table replaces the old one as a whole. A bet that it leaves out has no list
		// afterwards, and its passing purses get the number 0.
		SCATTER_NUMBER.clear();
		for(const Json::Member &numbers : types->Members())
			SCATTER_NUMBER[atoll(numbers.name.c_str())] = Get<vector<int>>(*types, numbers.name);
	}
	const Json *free = JsonObj(result, "free_game_info");
	fg_basic_score = free ? Int(*free, "fg_basic_score") : 0;
}

// In the bonus game only those symbols pass by that can land.
MachineModel::CellView ViroSpinModel::NextSymbol(int column)
{
	CellView view = WaysModel::NextSymbol(column);
	if(view.code == ViroDefine::SYMBOL_ANY)
		view.code = Random::Range(ViroDefine::SYMBOL_H1, ViroDefine::SYMBOL_L3 + 1);

	// The bonus game only swaps codes here and leaves the number as it came. In the other games
	// the green purse is tested before the range of numbered purses, so it shows the shared sum
	// and not a random number, even if its code lies in that range.
	if(SlotsModel::Inst().GetGameType() == BONUS_GAME) {
		if(view.code == ViroDefine::SYMBOL_WILD)
			view.code = ViroDefine::SYMBOL_SCATTER_SPIN;
		else if(view.code == ViroDefine::SYMBOL_SCATTER)
			view.code = ViroDefine::SYMBOL_SCATTER_GREEN;
	}
	else if(view.code == ViroDefine::SYMBOL_SCATTER_GREEN)
		view.number = fg_basic_score;
	else if(IsScatterNumber(view.code))
		view.number = SetupRandomScatterNumber();
	return view;
}

MachineModel::CellView ViroSpinModel::ResultSymbol(int column, int row) const
{
	CellView view = WaysModel::ResultSymbol(column, row);
	size_t x = size_t(column);
	size_t y = size_t(row);
	// The server's list can be shorter than the reels, and a row can be negative. Such cells keep
	// the number from the base class.
	if(IsScatterNumber(view.code) && row >= 0 && x < scatter_multiple_list.size() && y < scatter_multiple_list[x].size())
		view.number = scatter_multiple_list[x][y];
	return view;
}

// Until the server tells others, higher bets show higher numbers.
ViroSpinModel::ViroSpinModel()
{
	constexpr int NUMBERS[]{8, 18, 38, 68, 88, 188, 888};
	constexpr int64_t BETS[]{880, 4400, 8800, 22'000, 26'400, 35'200, 44'000, 88'000, 132'000, 176'000, 264'000, 440'000, 880'000,
		1'760'000, 2'640'000, 4'400'000, 8'800'000};

	// A bet of `minBet` or more shows the first `count` numbers.
	struct ShownNumbers {
		int64_t minBet;
		int count;
	};
	constexpr ShownNumbers SHOWN_NUMBERS[] = {
		{.minBet = 0, .count = 1},
		{.minBet = 4400, .count = 2},
		{.minBet = 8800, .count = 3},
		{.minBet = 26'400, .count = 4},
		{.minBet = 880'000, .count = 7},
	};

	for(int64_t bet : BETS) {
		// Every limit that the bet reaches overwrites the list before, so the limits must rise. A
		// bet of 22,000 passes 0, 4400 and 8800 and ends with three numbers: 8, 18 and 38.
		for(auto [minBet, count] : SHOWN_NUMBERS) {
			if(bet >= minBet)
				SCATTER_NUMBER[bet].assign(NUMBERS, NUMBERS + count);
		}
	}
}

int ViroSpinModel::SetupRandomScatterNumber() const
{
	// The bet must match an entry exactly. One that lies between two entries isn't rounded to
	// either, but gives 0.
	auto found = SCATTER_NUMBER.find(SlotsModel::Inst().GetBetPower());
	if(found == SCATTER_NUMBER.end() || found->second.empty())
		return 0;
	return Random::Pick(found->second);
}
}
