/*
 * Takes the free and bonus totals out of each server result and derives from the bet how many
 * ingots a wild throws.
 */
#include "ViroModel.h"

#include "client/slots/framework/SlotsGameTypes.h"

using namespace std;

namespace NS_SLOTS {
void ViroModel::ParseTableCall(const Json &result)
{
	ViroSpinModel::ParseTableCall(result);
	const Json *free = JsonObj(result, "free_game_info");
	// A result without this object sets the total to 0, so no earlier total stays behind.
	fg_total_score = free ? Int(*free, "fg_total_score") : 0;
	const Json *bonus = JsonObj(result, "bonus_game_info");
	bonus_total_count = bonus ? Int(*bonus, "total_count") : 0;
}

int ViroModel::GetYuanBaoCount()
{
	const int64_t bet = SlotsModel::Inst().GetBetPower();
	if(bet < BOWL_MINI_BET)
		return 0;
	// Each listed jackpot bet that is reached, even exactly, adds one ingot: with two reached, 3 +
	// 2 = 5.
	return MIN_INGOTS + int(ranges::count_if(FortuneBowlRules::JACKPOT_BETS, [bet](int64_t needed) { return needed <= bet; }));
}

bool ViroModel::CanHelpWin(int code, int column) const
{
	return code != ScatterCode() || CanReach(NEEDED_PURSES, CountScatters(column), column);
}
}
