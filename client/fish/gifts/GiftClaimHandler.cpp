// What the player gets for claims of the month card's gift, and for gift codes.
#include "GiftSender.h"
#include "client/core/EventCenter.h"
#include "client/messages/LobbyMessages.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/Gifts.h"
#include "client/ui/tips/MessageTip.h"

namespace Rivu {
GIFT("month_card") { NetSender::GetMemberReward(); }

HANDLE("game_member_daily_reward", const MsgMonthMemReward &msg)
{
	constexpr int CLAIMED_TODAY = 1;
	// Comes before the check of the code, so a refused claim is marked as well.
	Me::MarkMonthCardGiftClaimed();
	// Code 1 means that today's gift was taken before. Every other code except 0 gets the second
	// text.
	if(msg.code)
		MessageTip::ShowText(msg.code == CLAIMED_TODAY ? "string_jianglibunengchongfuliangqu" : "string_yuekaguoqi");
	else
		GameReward::ShowReward(BookRewards(msg.items), msg.artifactAddition);
}

HANDLE("user_fishExCode", const MsgCodeGift &msg)
{
	constexpr int WRONG_CODE = 1;
	if(msg.code)
		MessageTip::ShowText(msg.code == WRONG_CODE ? "string_shuruduihuanmayouwu" : "string_ninyijingshiyongguozhegeduihuanmale");
	else {
		// CodeView closes on this event, which goes out before the reward is shown. A refused code
		// does not trigger it, so the player can correct the input.
		EventCenter::Trigger("evt_code_taken");
		GameReward::ShowReward(BookRewards(msg.items));
	}
}
}
