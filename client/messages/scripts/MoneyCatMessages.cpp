#include "MoneyCatMessages.h"

namespace Rivu {
MESSAGE(MsgMoneyCatInfo, "game_money_cat_act_info")
MESSAGE(MsgMoneyCatLotteryList, "game_money_cat_lottery_list")
MESSAGE(MsgMoneyCatRewardList, "game_money_cat_reward_list")

void MoneyCatLotteryList::LotteryList::Read(const Json &in)
{
	// A member that is null stands for a drawn number.
	if(in.Has("numberA"))
		numberA = 0;
	READ(in, numberOfPeriods, numberA, payedUserCnt);
	READ_REQUIRED(in, rankList, myLotteryInfo);
}
}
