/*
 * Ties the messages of the lottery to their names and reads the result of buying eggs, which needs
 * more than a plain copy of members.
 */
#include "AnniversaryMessages.h"

#include "client/core/ItemId.h"

namespace Rivu {
MESSAGE(MsgSecondAnniversaryLotteryInfo, "game_second_anniversary_lottery_info")
MESSAGE(MsgSecondAnniversaryLotteryBuyEgg, "game_second_anniversary_buy_egg")
MESSAGE(MsgSecondAnniversaryLotteryRanking, "game_second_anniversary_lottery_ranking")
MESSAGE(MsgSecondAnniversaryLotteryReward, "game_second_anniversary_lottery_reward")

void SecondAnniversaryLotteryBuyEgg::Read(const Json &in)
{
	// The code must be set before this runs. A refusal leaves zero eggs and no rewards.
	if(code)
		return;
	const Json content = RequiredMember(in, "res");
	ReadMember(content, "eggCount", res.eggCount);
	for(const MsgGiftItem &reward : ReadRewards(RequiredMember(content, "rewards"))) {
		if(ItemId::IsItem(reward._id))
			res.rewards.Add(reward);
	}
}
}
