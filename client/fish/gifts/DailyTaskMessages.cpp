/*
 * Reads the answer about an opened box, and turns each name and count in its "rwx" object into a
 * gift.
 */
#include "DailyTaskMessages.h"

#include "client/net/MessageReading.h"

using namespace std;

namespace Rivu {
void DailyTaskReward::Read(const Json &in)
{
	READ(in, code, position_id, userId, rewardLevel);
	READ_REQUIRED(in, gotReward);

	for(const auto &[name, value] : RequiredMember(in, "rwx").Members()) {
		MsgGrowUpRewardItemData reward{name, 0};
		ReadValue(value, reward.count);
		gifts.Add(reward.ToItem());
	}
}
}
