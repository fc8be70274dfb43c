// The daily dash: tasks of the day at the machines, and a track of rewards that their points lead along.
#pragma once

#include "MsgGiftItem.h"
#include "PerPlayer.h"
#include "ReadArgs.h"
#include "SlotsDataParser.h"
#include "TimeLeft.h"
#include "WrappedValue.h"

namespace NS_SLOTS {
// A task of a chain.
struct SlotsDailyDashTask {
	// The value of everything that a task does not have.
	enum { NONE = -3 };
	// The values of the server's `is_end_task`.
	enum { MORE_FOLLOW = 0, LAST = 1 };
	void Read(const Json &in);
	// Reads also whether it is the last one, which the server tells only of current tasks.
	void ReadCurrent(const Json &in);
	// Keeps what is known of the whole chain.
	void Reset();

	int32_t current_task_index = 0;
	float mission_target = NONE, task_progress = NONE;
	int32_t achievement_points = NONE;
	int32_t is_end_task = 0, total_task_count = 3;
	Text task_desc;
	// Promised, not yet paid.
	Rewards rewards;
	// Higher bets earn a higher reward.
	bool pays_more = false;
};

// A step of the track.
struct SlotsDailyDashPassReward {
	void Read(const Json &in);
	// The reward's sprite. Names with a path in them are refused.
	Text Icon() const;

	int32_t index = -1;
	float points = 0;
	int32_t reward_id = 0;
	Text reward_name;
	int64_t reward_count = 0;
	// `reward_desc` is the key of a text. `reward_icon` is "atlas|sprite".
	Text reward_desc, reward_icon;
	// A multiplier instead of an item.
	int32_t multi = 0;
};

// A chain of tasks at the machines.
struct SlotsDailyDashChain {
	void Update(const Json &result);
	void UpdateNew(const Json &result);
	// Tells that the task is done, or how many are.
	Text DoneText(bool isDaily) const;

	// The progress of the task, from 0 to 1.
	float TaskFraction() const
	{
		return current.mission_target > 0 ? std::clamp(current.task_progress / current.mission_target, 0.f, 1.f) : 0;
	}

	// The last task counts as long as its end is still to be shown.
	bool IsOver() const { return isChainDone && !HasDoneTaskToShow(); }
	bool HasDoneTaskToShow() const { return unshown == DONE_TASK; }
	// The machine has shown all changes, or will not show them any more.
	void MarkShown() { unshown = NOTHING; }
	// Whether the bar has to move, once for each change.
	bool TakeMovement() { return std::exchange(unshown, NOTHING) != NOTHING; }

	SlotsDailyDashTask current, next;
	// The news that the machine has yet to show: the bar's new progress, or a finished task, to whose end the bar moves.
	enum Unshown { NOTHING, MOVEMENT, DONE_TASK };
	Unshown unshown = NOTHING;
	// No task is left.
	bool isChainDone = false;
	TimeLeft leftTime;
	// How many finished tasks are still to be shown: free games may finish several.
	int32_t doneAtOnce = 0;
	// The rewards of these tasks.
	Rewards completeRewards;
};

// The rewards that the points of the tasks reach, step by step.
struct DashTrack {
	// When it ends, in seconds of the server's clock.
	int64_t endTime = 0;
	// The player's points, and those of the last step.
	float currentScore = 0, maxMissionPoints = 0;
	// The next reward.
	SlotsDailyDashPassReward missionShowNextItem;
	// Whether all are reached.
	bool isCompleteMissionPoints() const { return maxMissionPoints > 0 && currentScore >= maxMissionPoints; }

	// All free rewards, and the indexes of the collected ones.
	std::vector<SlotsDailyDashPassReward> freePassRewards;
	std::vector<int32_t> freeRewardCollectList;
	// The same for the rewards of the pass.
	std::vector<SlotsDailyDashPassReward> paysPassRewards;
	std::vector<int32_t> payRewardCollectList;
};

// The pass, which opens the second row of rewards.
struct DashPass {
	// Whether the player has it.
	bool isBuyPass = false;
	// Its price in coupons.
	int32_t buyPassNeedConch = 0;
	// The coins that it brings at once.
	int32_t buyPassRewardCount = 0;
};

// A jar of coins, which points beyond the track fill.
struct DashJar {
	// Its coins at first, for each further point, and at most.
	int64_t safeBoxOriginChip = 0, perSafeBoxScoreChip = 0, maxSafeBoxChip = 0;
	bool hasClaimFortunejar = false;
};

// The tasks of the day, the super tasks after them, and the track of rewards.
struct SlotsDailyDashModel : SlotsDataParser {
	static void UpdateDailyTask(const Json &result) { daily.Update(result); }
	static void UpdateSuperTask(const Json &result) { super.Update(result); }
	static void UpdateNewDailyTask(const Json &result) { daily.UpdateNew(result); }
	static void UpdateNewSuperTask(const Json &result) { super.UpdateNew(result); }

	// Finished tasks show at this node of the machine.
	static void SetRing(Ref<Node> node) { ring = node; }
	// Books what a finished task has paid. The machine shows it after the spin.
	static void CompleteTask(SlotsDailyDashChain &chain, const Json &result);
	static void GetDailyTaskReward(const Json &result) { CompleteTask(daily, result); }
	static void GetSuperTaskReward(const Json &result) { CompleteTask(super, result); }

	// What the page with the tasks shows, and the page with the track.
	static void ParseSlotsDailyDashMissionUIInfo(const Json &result);
	static void ParseSlotsDailyDashRewardsUIInfo(const Json &result);
	// These book what the pass, a step of the track and the jar have paid, and show it.
	static void DoSlotsDailyDashBuyPassSuccess(const Json &result);
	static void GetRewardsUIPointsReward(const Json &result);
	static void GetFortunejarReward(const Json &result);

	// Queues the bar's movement after a spin.
	static void AddCompleteAnimToSlotsActions();
	// Whether the machine has yet to show any change, or a finished task.
	static bool IsRefreshProgress() { return daily.unshown || super.unshown; }
	static bool IsPlayCompleteAnim() { return daily.HasDoneTaskToShow() || super.HasDoneTaskToShow(); }
	// Whether the chain's bar has to move, once for each change.
	static bool TakeMovement(bool isDaily) { return (isDaily ? daily : super).TakeMovement(); }
	// The machine has shown all changes of the chain.
	static void MarkShown(bool isDaily) { (isDaily ? daily : super).MarkShown(); }
	// Changes that the machine has not shown are not shown later.
	static void OnExitFromSlotsGameScene();

	// Requests the balls for the pinball game.
	static void NetSenderBallInfo();
	static void RequestInfo();
	// Called every second by views with a countdown. Requests the new state when it is over, and again after a while.
	static void RequestWhenOver();
	static int64_t SecondsLeft();

	// The number of steps that the score has reached.
	static int32_t ReachedSteps(const std::vector<SlotsDailyDashPassReward> &steps);
	// How many rewards of the track can be collected.
	static int32_t collectNum();
	static int64_t JarChips();
	// The server describes tasks in Chinese, whatever the player's language.
	static Text TransTaskDesc(const Text &desc);

	// For scripts: the descriptions of the tasks, and whether a finished one is still to be shown.
	static Text currentDailyTask() { return daily.current.task_desc; }
	static bool curDailyTaskComplete() { return daily.HasDoneTaskToShow(); }
	static bool curSuperTaskComplete() { return super.HasDoneTaskToShow(); }
	static Text nextDailyTask() { return daily.next.task_desc; }
	static Text nextSuperTask() { return super.next.task_desc; }
	static Text currentSuperTask() { return super.current.task_desc; }

	// For the checks in sandbox/messages.
	static int32_t StepCount() { return int32_t(track.paysPassRewards.size()); }
	static float NextStepPoints() { return track.missionShowNextItem.points; }

	// The tasks of the day.
	static inline PerPlayer<SlotsDailyDashChain, SlotsDailyDashModel> daily;
	// The super tasks that follow `daily`.
	static inline PerPlayer<SlotsDailyDashChain, SlotsDailyDashModel> super;

	static inline PerPlayer<DashTrack, SlotsDailyDashModel> track;
	static inline PerPlayer<DashPass, SlotsDailyDashModel> pass;
	static inline PerPlayer<DashJar, SlotsDailyDashModel> jar;

private:
	// The score on the track, and the next reward there.
	static void ReadPoints(const Json &dash);

	// The node that SetRing has given.
	static inline Ref<Node> ring;
};

// "evt_daily_task_system_get_pass_reward": a reward of the track was paid.
struct DashRewardTaken {
	float points = 0;
	int32_t itemType = 0;
	// Only scripts read it.
	Obj<WrappedValue<Rewards>> paid = {};
};

// "evt_daily_dash_item_tips_show": explains the reward at that point by the text with this key.
struct DashRewardTip {
	Vec3 point;
	Text key;
};
}
