/*
 * Stores the server's answers about push messages and their gift for the current player. Each
 * message that is taken in ends with evt_event_push_refresh, which tells listeners to read the
 * state again.
 */
#include "PushGift.h"

#include "PushGiftMessages.h"
#include "client/core/EventCenter.h"
#include "client/core/Listen.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/platform/BI.h"
#include "client/player/Me.h"
#include "client/rewards/GameReward.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
void PushGift::Apply(const GameData &msg)
{
	pushFlag = msg.gdata.pushOpenFlag == 1;
	rewardState = msg.gdata.pushRewardIsClaim;
}

void PushGift::Apply(const PushGiftInfo &msg)
{
	coins = msg.coins;
	diamonds = msg.diamonds;
}

HANDLE("game_data", const MsgGameData &msg)
{
	// Data of the fish game changes neither the flag nor the claim.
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
	// With a code other than 0 nothing is shown or marked as claimed, but listeners still refresh.
	if(msg.code)
		return EventCenter::Trigger("evt_event_push_refresh");
	BI::Report(PUSH_GIFT_COLLECT_REWARD);
	GameReward::ShowReward(BookRewards(msg.rewards));
	// Comes before the event, so that CanCollect is already false when listeners ask.
	PushGift::MarkClaimed();
	EventCenter::Trigger("evt_event_push_refresh");
}

// There may be a new gift each day.
LISTEN("NEXT_DAY_TRIGGER")
{
	// An unclaimed gift is still there to collect, so only a claimed one needs new data.
	if(PushGift::rewardState())
		NetSender::RequestGameData();
}

REFLECT(PushGift, Shared) { STATICS(pushFlag, nativeFlag, rewardState); }
}
