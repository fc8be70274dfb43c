/*
 * Hands each pearl message to PearlGiftData before raising its event, so that listeners find the
 * new state.
 */
#include "PearlGiftData.h"

#include "client/core/EventCenter.h"
#include "client/core/Listen.h"
#include "client/net/NetCenter.h"
#include "client/player/Where.h"
#include "engine/reflect/Reflect.h"

namespace Rivu {
void PearlGiftData::Apply(const PearlPresentReward &msg)
{
	// Kept even after a failure, when the task, the countdown and the last drop stay unchanged.
	msgPearlPresentReward = msg;
	if(!msg.success)
		return;
	// If the answer brings no next task, an empty one replaces the finished one.
	if(msgPearlGiftTaskInfo)
		msgPearlGiftTaskInfo->taskInfo = msg.task_info.value_or(TaskInfo());
	SetCountdown(msg.countdown_sec);
	// Pearls that are still in flight do not count for the next task.
	fishCreatePearl = std::nullopt;
}

void PearlGiftData::AddDrop(const PearlGiftTaskInfo &drop)
{
	// Only the latest drop is kept; the task itself changes in its countdown alone.
	fishCreatePearl = drop;
	SetCountdown(drop.countdown_sec);
}

void PearlGiftData::SetCountdown(TimeLeft seconds)
{
	// Before the first task arrives there is nothing to update, and the time is dropped.
	if(msgPearlGiftTaskInfo)
		msgPearlGiftTaskInfo->countdown_sec = seconds;
}

HANDLE("game_peal_present_open_check", const MsgPearlGameShowDock &msg)
{
	PearlGiftData::Apply(msg);
	EventCenter::Trigger("ZHENZHU_UPDATE_DOCK");
}

HANDLE("game_notify_peal_task_info", const MsgPearlGiftTaskInfo &msg)
{
	// At a table fish drop pearls, elsewhere spins do.
	const bool isTable = Where::IsAtTable();
	// One message serves two purposes. At a table it is the whole task if no fish is named,
	// elsewhere if it comes on entering; otherwise it reports a drop.
	const bool isWholeTask = isTable ? !msg.fish_id : msg.is_enter;
	if(isWholeTask) {
		PearlGiftData::SetTask(msg);
		return EventCenter::Trigger("ZHENZHU_UPDATE_TASK");
	}
	PearlGiftData::AddDrop(msg);
	EventCenter::Trigger(isTable ? "ZHENZHU_CREATE" : "evt_spin_create_pearl");
}

HANDLE("game_peal_present_reward", const MsgPearlPresentReward &msg)
{
	PearlGiftData::Apply(msg);
	EventCenter::Trigger("ZHENZHU_FINISH_TASK");
}

HANDLE("game_peal_present_discount_gift_info", const MsgPearlBankruptGift &msg)
{
	PearlGiftData::Apply(msg);
	EventCenter::Trigger("ZHENZHU_BANKRUPT_GIFTINFO");
}

HANDLE("game_peal_present_free_discount_rewards", const MsgPearlBankruptFreeGift &msg)
{
	PearlGiftData::Apply(msg);
	EventCenter::Trigger("ZHENZHU_BANKRUPT_FREE_SUCCESS");
}

HANDLE("game_peal_present_notice", const Json &msg)
{
	// The variable's name is also the name of the member that is read, so renaming it breaks the
	// reading.
	Json notice_info;
	READ_REQUIRED(msg.At("result"), notice_info);
	PearlGiftData::ReadLobbyCountdown(notice_info);
	EventCenter::Trigger("ZHENZHU_LOBBY_TIME");
}

// Pearls that were in flight land with the end of their scene.
LISTEN("evt_enter_scene") { PearlGiftData::CountLandedPearls(); }

REFLECT(PearlGiftData, Shared) { STATICS(IsRunning, HasBankruptGift, LobbySeconds, isShowDock, isLeft); }
}
