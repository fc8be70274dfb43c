// The server's answers about the growth fund.
#include "ActivityGrowthBigGift.h"
#include "GiftSender.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/Gifts.h"
#include "client/tables/Items.h"
#include "client/tables/Weapons.h"
#include "client/ui/questions/MessageBox.h"

namespace Rivu {
GIFT("grow_up_fund") { NetSender::GrowthBigGiftGetAll(); }

HANDLE("game_grow_up_fund_list", const MsgGrowUpUpdate &msg)
{
	if(msg.code)
		return MessageBox::ShowText(msg.reason);
	ActivityGrowthBigGift::SetUnlocked(msg.isUnlock == 1);
	ActivityGrowthBigGift::Apply(msg);
}

HANDLE("game_grow_up_fund_get_reward", const MsgGrowUpReward &msg)
{
	// A refusal is read without its lists, so it must end here before Apply gets empty ones.
	if(msg.code)
		return MessageBox::ShowText(msg.reason);

	// The answer to a claim also carries both step lists, so the fund's state is renewed here
	// without another request.
	ActivityGrowthBigGift::Apply(msg);

	Rewards gifts;
	for(const MsgGrowUpRewardItemData &reward : msg.rewardList) {
		int id = Config::GetItemId(reward.name);
		// A new cannon is equipped at once.
		if(Config::CheckPaotai(id))
			NetSender::ChangeWeapon(Config::GetPaotaiId(id));
		gifts.Add(BookForOwnShow(id, reward.count));
	}

	// Shown once after the loop, so that "Collect all" with several rewards opens a single
	// display.
	GameReward::ShowReward(gifts);
}
}
