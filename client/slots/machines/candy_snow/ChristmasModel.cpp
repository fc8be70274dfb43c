/*
 * Reads the candies and wild reels from a result and announces when it is set up.
 */
#include "ChristmasModel.h"

#include "client/core/EventCenter.h"

using namespace std;

namespace NS_CHRISTMAS {
void ChristmasModel::ParseTableCall(const Json &result)
{
	CandyResult = Get<vector<int>>(result, "bubble_list");
	CandyWin = Long(result, "bubble_wins");
	const Json *free = JsonObj(result, "free_game_info");
	// A result without free game data clears the reels.
	wildReels = free ? Get<vector<int>>(*free, "wild_reels") : vector<int>();
}

void ChristmasModel::SetupResultData()
{
	// Goes first, so that listeners find the base's data ready.
	LineModel::SetupResultData();
	EventCenter::Trigger(CHRISTMAS_EVENT_TYPE::EVT_CHRISTMAS_SETUP_RES_OK);
}
}
