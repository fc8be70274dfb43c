#include "ViroModel.h"

#include "client/slots/framework/SlotsGameTypes.h"

using namespace std;

namespace NS_SLOTS {
void ViroModel::ParseTableCall(const Json &result)
{
	scatter_multiple_list = Get<Cells>(result, "scatter_multiple_hash", scatter_multiple_list);
	if(const Json *types = JsonObj(result, "scatter_type_hash")) {
		SCATTER_NUMBER.clear();
		for(const Json::Member &numbers : types->Members())
			SCATTER_NUMBER[atoll(numbers.name.c_str())] = Get<vector<int>>(*types, numbers.name);
	}

	const Json *free = JsonObj(result, "free_game_info");
	fg_basic_score = free ? Int(*free, "fg_basic_score") : 0;
	fg_total_score = free ? Int(*free, "fg_total_score") : 0;
	const Json *bonus = JsonObj(result, "bonus_game_info");
	bonus_total_count = bonus ? Int(*bonus, "total_count") : 0;
}

int ViroModel::GetYuanBaoCount()
{
	const int64_t bet = SlotsModel::Inst().GetBetPower();
	if(bet < BOWL_MINI_BET)
		return 0;
	return MIN_INGOTS + int(ranges::count_if(MachineRules::BOWL_JACKPOT_BETS, [bet](int64_t needed) { return needed <= bet; }));
}

bool ViroModel::CanHelpWin(int code, int column) const
{
	return code != ScatterCode() || CanReach(NEEDED_PURSES, CountScatters(column), column);
}
}
