/*
 * Reads the candies' part of a result, and sends the set-up event only after the base's set-up.
 */
#include "ChristmasModel.h"

#include "EventCenter.h"

namespace NS_CHRISTMAS {
void ChristmasModel::ParseTableCall(const Json &result)
{
	CandyResult = Get<std::vector<int>>(result, "bubble_list");
	CandyWin = Long(result, "bubble_wins");
}

void ChristmasModel::SetupResultData()
{
	LineModel::SetupResultData();
	EventCenter::Trigger(CHRISTMAS_EVENT_TYPE::EVT_CHRISTMAS_SETUP_RES_OK);
}
}
