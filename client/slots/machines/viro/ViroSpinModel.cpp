/*
 * Decides what number a purse shows. Symbols that merely pass get a random number fitting the bet,
 * while those of the result get the number held for their cell in scatter_multiple_list. Both ways
 * start from the view that WaysModel gives and change its code or worth.
 */
#include "ViroSpinModel.h"

#include "Random.h"
#include "SlotsGameTypes.h"

using namespace std;

namespace NS_SLOTS {
// Until the server tells others, higher bets show higher numbers.
ViroSpinModel::ViroSpinModel()
{
	for(int64_t bet :
		{880, 4400, 8800, 22000, 26400, 35200, 44000, 88000, 132000, 176000, 264000, 440000, 880000, 1760000, 2640000, 4400000, 8800000}) {
		constexpr int NUMBERS[]{8, 18, 38, 68, 88, 188, 888};
		// The bet decides how many numbers are taken from the front of the list: 880 gets just 8,
		// 4400 gets 8 and 18, 22000 gets three, 440000 four, and 880000 or more all seven.
		SCATTER_NUMBER[bet].assign(NUMBERS, NUMBERS + (bet < 4400 ? 1 : bet < 8800 ? 2 : bet < 26400 ? 3 : bet < 880000 ? 4 : 7));
	}
}

int ViroSpinModel::SetupRandomScatterNumber() const
{
	auto found = SCATTER_NUMBER.find(SlotsModel::Inst().GetBetPower());
	// A bet without numbers gives 0. Range has to leave out its upper bound here, or the index
	// could pass the end.
	return found == SCATTER_NUMBER.end() || found->second.empty() ? 0 : found->second[size_t(Random::Range(0, int(found->second.size())))];
}

// In the bonus game only those symbols pass by that can land.
MachineModel::View ViroSpinModel::GetNextViewSymbol(int column)
{
	View view = WaysModel::GetNextViewSymbol(column);
	if(view.code == ViroDefine::SYMBOL_ANY)
		view.code = Random::Range(ViroDefine::SYMBOL_H1, ViroDefine::SYMBOL_L3 + 1);
	// The checks below use the code as replaced above. Green is asked for before the general
	// range, so that it shows the fixed score and not a random number.
	if(SlotsModel::Inst().GetGameType() == BONUS_GAME)
		view.code = view.code == ViroDefine::SYMBOL_WILD ? int(ViroDefine::SYMBOL_SCATTER_SPIN)
			: view.code == ViroDefine::SYMBOL_SCATTER
			? int(ViroDefine::SYMBOL_SCATTER_GREEN)
			: view.code;
	else if(view.code == ViroDefine::SYMBOL_SCATTER_GREEN)
		view.worth = fg_basic_score;
	else if(IsScatterNumber(view.code))
		view.worth = SetupRandomScatterNumber();
	return view;
}

MachineModel::View ViroSpinModel::GetResultSymbol(int column, int row)
{
	View view = WaysModel::GetResultSymbol(column, row);
	size_t x = size_t(column), y = size_t(row);
	// A cell without a number keeps the worth that the base gave it.
	if(IsScatterNumber(view.code) && row >= 0 && x < scatter_multiple_list.size() && y < scatter_multiple_list[x].size())
		view.worth = scatter_multiple_list[x][y];
	return view;
}
}
