// The daily dash: tasks of the day at the machines, and a track of rewards that their points lead along.
#pragma once

#include "DashChain.h"
#include "DashTrack.h"
#include "client/core/PerPlayer.h"
#include "client/core/Raise.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace NS_SLOTS {
// The tasks of the day, the super tasks after them, and the track of rewards.
struct SlotsDailyDashModel : SlotsDataParser {
	// The progress of the current tasks, and what follows them.
	static void UpdateDailyTask(const Json &result) { UpdateChain(daily, result); }
	static void UpdateSuperTask(const Json &result) { UpdateChain(super, result); }
	static void UpdateNewDailyTask(const Json &result);
	static void UpdateNewSuperTask(const Json &result);

	// Book what a finished task has paid, and raise "evt_daily_dash_task_paid" with it. The machine shows it after the spin.
	static void GetDailyTaskReward(const Json &result) { BookTaskReward(daily, result); }
	static void GetSuperTaskReward(const Json &result) { BookTaskReward(super, result); }

	// What the page with the tasks shows, and the page with the track.
	static void ParseSlotsDailyDashMissionUIInfo(const Json &result);
	static void ParseSlotsDailyDashRewardsUIInfo(const Json &result);
	// Book what the pass, a step of the track and the jar have paid, and raise an event with it.
	static void DoSlotsDailyDashBuyPassSuccess(const Json &result);
	static void GetRewardsUIPointsReward(const Json &result);
	static void GetFortunejarReward(const Json &result);

	// Queues the bar's movement after a spin.
	static void AddCompleteAnimToSlotsActions();
	// Whether the machine has yet to show any change, or a finished task.
	static bool IsRefreshProgress() { return daily.hasMoved || super.hasMoved; }
	static bool IsPlayCompleteAnim() { return daily.HasDoneTaskToShow() || super.HasDoneTaskToShow(); }
	// Whether the chain's bar has to move, once for each change.
	static bool TakeMovement(DashTasks which) { return std::exchange(MutableChain(which).hasMoved, false); }
	// The finished tasks of the chain. The machine shows them now.
	static FinishedTasks TakeFinished(DashTasks which);
	// Changes that the machine has not shown are not shown later.
	static void OnExitFromSlotsGameScene();

	// Requests the balls for the pinball game.
	static void NetSenderBallInfo();
	// Until the track ends.
	static int64_t SecondsLeft();
	// New tasks, or a new track, can be requested.
	static bool IsTimeOver() { return track.endTime != Moment::NONE && (!SecondsLeft() || !daily.leftTime || !super.leftTime); }

	// How many rewards of the track can be claimed.
	static int collectNum();
	static int64_t JarCoins();

	// For scripts: the descriptions of the tasks, and whether a finished one is still to be shown.
	static Text TransTaskDesc(const Text &description) { return SlotsDailyDashTask::Translate(description); }
	static Text currentDailyTask() { return daily.CurrentText(); }
	static bool curDailyTaskComplete() { return daily.HasDoneTaskToShow(); }
	static bool curSuperTaskComplete() { return super.HasDoneTaskToShow(); }
	static Text nextDailyTask() { return daily.NextText(); }
	static Text nextSuperTask() { return super.NextText(); }
	static Text currentSuperTask() { return super.CurrentText(); }

	static inline PerPlayer<SlotsDailyDashChain, SlotsDailyDashModel> daily, super;
	static const SlotsDailyDashChain &Chain(DashTasks which) { return MutableChain(which); }

	static inline PerPlayer<DashTrack, SlotsDailyDashModel> track;
	static inline PerPlayer<DashPass, SlotsDailyDashModel> pass;
	static inline PerPlayer<DashJar, SlotsDailyDashModel> jar;

private:
	static SlotsDailyDashChain &MutableChain(DashTasks which) { return which == DashTasks::SUPER ? super.Mutable() : daily.Mutable(); }
	static void UpdateChain(SlotsDailyDashChain &chain, const Json &result);
	static void BookTaskReward(SlotsDailyDashChain &chain, const Json &result);
	// A new track has a new jar.
	static void SetTrack(DashTrack next);
};

// A reward of the track was paid.
struct DashRewardClaimed {
	static constexpr const char *EVENT = "evt_daily_task_system_get_pass_reward";
	// The rows of the track, as the server numbers them.
	enum ItemType : int { FREE, PAID };

	float points = 0;
	ItemType itemType = FREE;
	Obj<WrappedValue<Rewards>> paid = {};
};
}
