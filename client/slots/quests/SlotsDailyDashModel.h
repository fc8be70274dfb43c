// The daily dash: tasks of the day at the machines, and a track of rewards that their points lead along.
#pragma once

#include "MsgGiftItem.h"
#include "PerPlayer.h"
#include "SlotsDataParser.h"
#include "TimeLeft.h"

namespace NS_SLOTS {
struct SlotsDailyDashTask {
	// A task without one has -3 here.
	enum { NONE = -3 };
	void Read(const Json &in);
	void Reset() { *this = {0, NONE, NONE, NONE, is_end_task, total_task_count, "", {}}; }

	int32_t current_task_index = 0;
	float mission_target = NONE, task_progress = NONE;
	int32_t achievement_points = NONE;
	int32_t is_end_task = 0, total_task_count = 3;
	Text task_desc;
	// Promised, not yet paid.
	Rewards rewards;
	// Who plays with higher bets gets more.
	bool pays_more = false;
};

// A step of the track.
struct SlotsDailyDashPassReward {
	void Read(const Json &in);
	// The picture itself. Only a plain name finds one.
	Text Icon() const;

	int32_t index = -1;
	float points = 0;
	int32_t reward_id = 0;
	Text reward_name;
	int64_t reward_count = 0;
	// Key of a text, and "atlas|sprite" as the server says it.
	Text reward_desc, reward_icon;
	// Instead of a thing.
	int32_t multi = 0;
};

// A chain of tasks, as the bar at the machine shows it: whether it has moved, whether its task is done and not yet shown,
// whether none is left.
struct SlotsDailyDashChain {
	void Update(const Json &result);
	void UpdateNew(const Json &result);
	// That its task is done, or several are.
	Text DoneText(bool isDaily) const;
	// Of its task, from 0 to 1.
	float Part() const { return current.mission_target > 0 ? std::clamp(current.task_progress / current.mission_target, 0.f, 1.f) : 0; }

	SlotsDailyDashTask current, next;
	bool hasMoved = false, isComplete = false, allComplete = false;
	TimeLeft leftTime;
	// Of those that are done and not yet shown: free games may finish several. What they have paid.
	int32_t doneAtOnce = 0;
	Rewards completeRewards;
};

struct SlotsDailyDashModel : SlotsDataParser {
	static void UpdateDailyTask(const Json &result) { daily.Update(result); }
	static void UpdateSuperTask(const Json &result) { super.Update(result); }
	static void UpdateNewDailyTask(const Json &result) { daily.UpdateNew(result); }
	static void UpdateNewSuperTask(const Json &result) { super.UpdateNew(result); }
	// Who celebrates a finished task at a machine.
	static inline Ref<Node> ring;
	static void Complete(SlotsDailyDashChain &chain, const Json &result);
	static void GetDailyTaskReward(const Json &result) { Complete(daily, result); }
	static void GetSuperTaskReward(const Json &result) { Complete(super, result); }
	static void ParseSlotsDailyDashMissionUIInfo(const Json &result);
	static void ParseSlotsDailyDashRewardsUIInfo(const Json &result);
	static void DoSlotsDailyDashBuyPassSuccess(const Json &result);
	static void GetRewardsUIPointsReward(const Json &result);
	static void GetFortunejarReward(const Json &result);
	// After a spin: the bar has its turn in what the machine shows.
	static void AddCompleteAnimToSlotsActions();
	static bool IsRefreshProgress() { return daily.hasMoved || super.hasMoved; }
	static bool IsPlayCompleteAnim() { return IsRefreshProgress() && (daily.isComplete || super.isComplete); }
	// What was not shown at the machine is not shown later.
	static void OnExitFromSlotsGameScene();
	static void NetSenderBallInfo();
	static void AskForInfo();
	// For whoever shows a time, each second: once one is over the server is asked for what comes then, and again after a while.
	static void Renew();
	static int64_t SecondsLeft();
	// Steps of that row that the score has reached.
	static int32_t Reached(const std::vector<SlotsDailyDashPassReward> &steps);
	static int64_t JarChips();
	// The server describes tasks by Chinese sentences, whatever the player reads.
	static Text TransTaskDesc(const Text &desc);

	static inline PerPlayer<SlotsDailyDashChain> daily, super;
	static inline PerPlayer<bool> dailyDashIsFinish = false;

	static inline PerPlayer<SlotsDailyDashPassReward> missionShowNextItem;
	static inline PerPlayer<bool> isToCompleteMissionPoints = false, isCompleteMissionPoints = false;
	static inline PerPlayer<int64_t> endTime = 0;
	static inline PerPlayer<bool> isBuyPass = false;
	static inline PerPlayer<float> currentScore = 0, maxMissionPoints = 0;
	static inline PerPlayer<int32_t> buyPassNeedConch = 0, buyPassRewardCount = 0, collectNum = 0;
	static inline PerPlayer<std::vector<int32_t>> payRewardCollectList, freeRewardCollectList;
	static inline PerPlayer<std::vector<SlotsDailyDashPassReward>> paysPassRewards, freePassRewards;
	static inline PerPlayer<std::vector<float>> passPointsProgressList;
	// Points beyond the track fill a jar.
	static inline PerPlayer<int64_t> perSafeBoxScoreChip = 0, maxSafeBoxChip = 0, safeBoxOriginChip = 0;
	static inline PerPlayer<bool> hasClaimFortunejar = false;

	// For scripts: what the tasks ask for, and whether one is done and still to be celebrated.
	static Text currentDailyTask() { return daily.current.task_desc; }
	static bool curDailyTaskComplete() { return daily.isComplete; }
	static bool curSuperTaskComplete() { return super.isComplete; }
	static Text nextDailyTask() { return daily.next.task_desc; }
	static Text nextSuperTask() { return super.next.task_desc; }
	static Text currentSuperTask() { return super.current.task_desc; }
	static int32_t Steps() { return int32_t(paysPassRewards.size()); }
};
}
