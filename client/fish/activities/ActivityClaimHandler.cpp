// What the player gets for claims on the pages of activities, and what "Collect all" claims there.
#include "ActivityFreeCoin.h"
#include "ActivitySender.h"
#include "client/core/AtStart.h"
#include "client/core/EventCenter.h"
#include "client/core/Listen.h"
#include "client/messages/ActivityMessages.h"
#include "client/messages/ShareMessages.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/names/Activities.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/Gifts.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/tips/MessageTip.h"

namespace Rivu {
namespace {
	// "Collect all" takes the coins alone: the player plays the die and the wheel by hand.
	void ClaimCoins() { Gifts::ClaimAfter(ActivityId::FREE_COINS, &NetSender::FreeCoinInfo); }
}

AT_START { Gifts::Register(ActivityId::FREE_COINS, &ClaimCoins, &ActivityFreeCoin::AreCoinsDue); }

LISTEN("free_coin_info")
{
	if(Gifts::TakeClaim(ActivityId::FREE_COINS) && ActivityFreeCoin::AreCoinsDue())
		NetSender::FreeCoinGet(FreeCoinBonus::COIN);
}

HANDLE("game_get_free_coin_rewards", const MsgFreeCoinReward &msg)
{
	constexpr int ALL_CLAIMED = 6;
	if(msg.code == ALL_CLAIMED)
		MessageBox::ShowText("string_mianfeijinbitishi");
	if(!msg.code) {
		ActivityFreeCoin::Apply(msg);
		EventCenter::Trigger("free_coin_reward");
	}
	// The next coins are due later, which the red dot shows, too.
	NetSender::FreeCoinInfo();
}

GIFT("charge") { NetSender::ClaimTopUpGift(); }

HANDLE("activity_fish_reward", const MsgActivityReward &msg)
{
	if(!msg.code)
		return GameReward::ShowReward(BookRewards(msg.rewards));
	MessageBox::ShowText("string_lingqushibai");
	// The page shows an outdated state.
	NetSender::RequestActivities();
}

HANDLE("get_share_info_share_complete_reward", const MsgGetShareReward &msg)
{
	constexpr int ALREADY_CLAIMED = -3, NOT_OPEN = -1;
	if(msg.code == ALREADY_CLAIMED)
		MessageTip::ShowText("string_share_received");
	else if(msg.code == NOT_OPEN)
		MessageTip::ShowText("string_fail_notopen");
	else if(msg.code == 0)
		GameReward::ShowReward(BookRewards(msg.giftItems));
}
}
