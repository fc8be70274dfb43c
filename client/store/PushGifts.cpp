// The gift for players who allow push notifications.
#include "BI.h"
#include "CommonSender.h"
#include "EventCenter.h"
#include "GameDataMessage.h"
#include "GameReward.h"
#include "GiftMessages.h"
#include "Listen.h"
#include "Me.h"
#include "NetCenter.h"
#include "PushGift.h"

namespace Rivu {
// Stores the gift's new state first and then fires the refresh event, so that listeners read the
// fresh values.
HANDLE("game_data", const MsgGameData &msg)
{
	// A reply for FISH_GAME changes nothing here and does not fire the refresh event either.
	if(msg.gameId == FISH_GAME)
		return;
	PushGift::Apply(msg);
	EventCenter::Trigger("evt_event_push_refresh");
}

HANDLE("game_push_gift_info", const MsgPushGiftInfo &msg)
{
	PushGift::Apply(msg);
	EventCenter::Trigger("evt_event_push_refresh");
}

HANDLE("game_get_push_gift_reward", const MsgPushGiftReward &msg)
{
	// After a refusal nothing is booked or marked as claimed; the event only makes listeners draw
	// the present state again.
	if(msg.code)
		return EventCenter::Trigger("evt_event_push_refresh");
	BI::Report(PUSH_GIFT_COLLECT_REWARD);
	GameReward::ShowReward(BookRewards(msg.rewards));
	// Has to come before the event, or listeners would still see an unclaimed gift.
	PushGift::MarkClaimed();
	EventCenter::Trigger("evt_event_push_refresh");
}

// There may be a new gift each day.
LISTEN("NEXT_DAY_TRIGGER", Args)
{
	// The reply comes back as "game_data", and the handler above applies it.
	if(PushGift::rewardState)
		NetSender::RequestGameData();
}
}
