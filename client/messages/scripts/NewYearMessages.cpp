#include "NewYearMessages.h"

namespace Rivu {
MESSAGE(MsgNewYearRechargeReward, "game_new_year_recharge_reward")

void NewYearRechargeReward::Read(const Json &in)
{
	rewards = ReadRewards(RequiredMember(in, "reward"));
	Json info = RequiredMember(in, "info");
	ReadMember(info, "Id", info1.Id);
	ReadMember(info, "isopen", info1.isOpen);
	tokenInfo = RequiredMember(info, "info");
	ReadValue(tokenInfo, info2);
	for(const Json &pair : RequiredMember(tokenInfo, "gotReward").Items())
		infos.Set(pair.At(0).As<int>(), pair.At(1).As<int>());
}
}
