// The daily dash: tasks of the day at the machines, and a track of rewards that their points lead along.
#pragma once

#include "DashTrack.h"
#include "client/core/PerPlayer.h"
#include "client/core/Raise.h"
#include "client/core/TimeLeft.h"
#include "client/core/WrappedValue.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace NS_SLOTS {
// The tasks of the day, or the super tasks that follow them.
enum class DashTasks { DAILY, SUPER };

// A task of a chain.
struct SlotsDailyDashTask {
	// The values of the server's `is_end_task`.
	enum { MORE_FOLLOW = 0, LAST = 1 };
	void Read(const Json &in);
	bool IsReached() const { return task_progress >= mission_target; }
	bool EndsChain() const { return is_end_task == LAST && IsReached(); }

	// Its number in the chain, from 1.
	int32_t current_task_index = 0;
	float mission_target = 0, task_progress = 0;
	int32_t achievement_points = 0;
	// The server tells it only of current tasks.
	int32_t is_end_task = MORE_FOLLOW;
	Text task_desc;
	// Promised, not yet paid.
	Rewards rewards;
	// Higher bets earn a higher reward.
	bool pays_more = false;
};

// Finished tasks of a chain that the machine shows together: free games may finish several.
struct FinishedTasks {
	// Tells that the task is done, or how many are.
	Text DoneText(DashTasks which) const;

	int32_t count = 0;
	// The number of the last one.
	int32_t lastIndex = 0;
	int32_t points = 0;
	// What they have paid. That arrives before the news that a task is done.
	Rewards rewards;
};

// A chain of tasks at the machines.
struct SlotsDailyDashChain {
	void Update(const Json &result);
	void SetNextTask(const Json &result);
	// The server's list names the open task; none when all are done.
	void SetOpenTask(const std::optional<SlotsDailyDashTask> &open);
	void AddPaid(const Rewards &paid);

	// The progress of the task, from 0 to 1.
	float TaskFraction() const
	{
		return current && current->mission_target > 0 ? std::clamp(current->task_progress / current->mission_target, 0.f, 1.f) : 0;
	}

	// What to do now and next; empty without a task.
	Text CurrentText() const { return current ? current->task_desc : ""; }
	Text NextText() const { return next ? next->task_desc : ""; }
	// No task is left.
	bool IsDone() const { return !current || current->EndsChain(); }
	// The last task counts as long as its end is still to be shown.
	bool IsOver() const { return IsDone() && !HasDoneTaskToShow(); }
	bool HasDoneTaskToShow() const { return finished.count > 0; }

	// The machine has shown all changes, or will not show them any more.
	void MarkShown()
	{
		hasMoved = false;
		finished = {};
	}

	// None at the end of the chain. Before the server's first message it is an empty task.
	std::optional<SlotsDailyDashTask> current{SlotsDailyDashTask()};
	// None until the server tells it.
	std::optional<SlotsDailyDashTask> next;
	// The number of tasks in the chain.
	int32_t total_task_count = 3;
	TimeLeft leftTime;
	// The machine's bar has yet to move to the new progress.
	bool hasMoved = false;
	// Tasks whose end the machine has yet to show.
	FinishedTasks finished;
};

// The tasks of the day, the super tasks after them, and the track of rewards.
struct SlotsDailyDashModel : SlotsDataParser {
	static void UpdateDailyTask(const Json &result) { daily.Update(result); }
	static void UpdateSuperTask(const Json &result) { super.Update(result); }
	static void UpdateNewDailyTask(const Json &result) { daily.SetNextTask(result); }
	static void UpdateNewSuperTask(const Json &result) { super.SetNextTask(result); }

	// These book what a finished task has paid, and raise "evt_daily_dash_task_paid" with it. The machine shows it after the spin.
	static void GetDailyTaskReward(const Json &result) { BookTaskReward(daily, result); }
	static void GetSuperTaskReward(const Json &result) { BookTaskReward(super, result); }

	// What the page with the tasks shows, and the page with the track.
	static void ParseSlotsDailyDashMissionUIInfo(const Json &result);
	static void ParseSlotsDailyDashRewardsUIInfo(const Json &result);
	// These book what the pass, a step of the track and the jar have paid, and raise an event with it.
	static void DoSlotsDailyDashBuyPassSuccess(const Json &result);
	static void GetRewardsUIPointsReward(const Json &result);
	static void GetFortunejarReward(const Json &result);

	// Queues the bar's movement after a spin.
	static void AddCompleteAnimToSlotsActions();
	// Whether the machine has yet to show any change, or a finished task.
	static bool IsRefreshProgress() { return daily.hasMoved || super.hasMoved; }
	static bool IsPlayCompleteAnim() { return daily.HasDoneTaskToShow() || super.HasDoneTaskToShow(); }
	// Whether the chain's bar has to move, once for each change.
	static bool TakeMovement(DashTasks which) { return std::exchange(ChainOf(which).hasMoved, false); }
	// The finished tasks of the chain. The machine shows them now.
	static FinishedTasks TakeFinished(DashTasks which);
	// Changes that the machine has not shown are not shown later.
	static void OnExitFromSlotsGameScene();

	// Requests the balls for the pinball game.
	static void NetSenderBallInfo();
	static void RequestInfo();
	// Called every second by views with a countdown. Requests the new state when it is over, and again after a while.
	static void RequestWhenOver();
	static int64_t SecondsLeft();

	// How many rewards of the track can be collected.
	static int32_t collectNum();
	static int64_t JarChips();
	// The server describes tasks in Chinese, whatever the player's language.
	static Text TransTaskDesc(const Text &desc);

	// For scripts: the descriptions of the tasks, and whether a finished one is still to be shown.
	static Text currentDailyTask() { return daily.CurrentText(); }
	static bool curDailyTaskComplete() { return daily.HasDoneTaskToShow(); }
	static bool curSuperTaskComplete() { return super.HasDoneTaskToShow(); }
	static Text nextDailyTask() { return daily.NextText(); }
	static Text nextSuperTask() { return super.NextText(); }
	static Text currentSuperTask() { return super.CurrentText(); }

	static inline PerPlayer<SlotsDailyDashChain, SlotsDailyDashModel> daily, super;
	static const SlotsDailyDashChain &Chain(DashTasks which) { return ChainOf(which); }

	static inline PerPlayer<DashTrack, SlotsDailyDashModel> track;
	static inline PerPlayer<DashPass, SlotsDailyDashModel> pass;
	static inline PerPlayer<DashJar, SlotsDailyDashModel> jar;

private:
	static SlotsDailyDashChain &ChainOf(DashTasks which) { return which == DashTasks::SUPER ? super.Mutable() : daily.Mutable(); }
	static void BookTaskReward(SlotsDailyDashChain &chain, const Json &result);
	// A new track has a new jar.
	static void SetTrackEnd(int64_t endTime);
};

// A reward of the track was paid.
struct DashRewardTaken {
	static constexpr const char *EVENT = "evt_daily_task_system_get_pass_reward";
	// The rows of the track, as the server numbers them.
	enum ItemType : int32_t { FREE, PAID };

	float points = 0;
	ItemType itemType = FREE;
	Obj<WrappedValue<Rewards>> paid = {};
};

// Explains the reward at that point by the text with this key.
struct DashRewardTip {
	static constexpr const char *EVENT = "evt_daily_dash_item_tips_show";
	Vec3 point;
	Text key;
};
}
