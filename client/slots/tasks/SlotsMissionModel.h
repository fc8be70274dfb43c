// The missions: three tasks a day, one after the other, chests for the points of a week, and the pigs that hammers break on its last day.
#pragma once

#include "MissionPigs.h"
#include "client/core/PerPlayer.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace NS_SLOTS {
// A task of the day. The progress of the running one is SlotsMissionModel::taskProgress.
struct DailyTask {
	enum State { LOCKED, RUNNING, READY, CLAIMED };
	void Read(const Json &in);
	// Only the current one is sent with its content.
	bool IsCurrent() const { return state == RUNNING || state == READY; }

	State state = RUNNING;
	// The points that the mission is worth.
	int task_value = 0;
	// The key of a text with a placeholder for the target.
	Text task_description;
	std::vector<Reward> task_rewards;
};

// The progress in the running task.
struct DailyProgress {
	int64_t task_process = 0, task_target = 0;
	// 1 when the task is done.
	int is_end = 0;

	float Fraction() const { return task_target > 0 ? std::min(float(double(task_process) / double(task_target)), 1.f) : 0; }
	void Read(const Json &in) { READ(in, task_process, task_target, is_end); }
};

// A chest of the week, which opens at `task_target` points.
struct WeekTask {
	int task_target = 0, is_got = 0;
	std::vector<Reward> task_rewards;
	void Read(const Json &in) { READ(in, task_target, is_got, task_rewards); }
};

// The tasks of the day and the chests of the week, as the server last told them.
struct Missions {
	std::vector<DailyTask> dailyTasks;
	std::vector<WeekTask> weekTasks{};
	// The points of the week, which open the chests.
	int weekPoints = 0;
	// Until new tasks and new chests come.
	TimeLeft daily_time_left, week_time_left;
};

struct SlotsMissionModel : SlotsDataParser {
	// The last state of a task that the player has seen, which the device keeps. A task is CLAIMING while its reward is being shown,
	// and OVER afterwards.
	enum SeenState { UNSEEN, OPENED, DOING, CLAIMING, OVER };
	// The chests of the week, as the server numbers them.
	enum Chest { SMALL_CHEST = 1, BIG_CHEST };

	// Raises "evt_update_daily_task_info".
	static void ParseMissionInfo(const Json &info);
	// The running task has made progress.
	static void ParseDailytaskUpdate(const Json &result);
	// The running task was paid. Raises "evt_receive_daily_task_reward".
	static void BookTaskReward(const Json &rewards);
	// A chest was paid. Raises "evt_receive_week_reward".
	static void BookChestReward(const Json &rewards);
	// Raises "evt_update_luckypiggy_info".
	static void ParseLuckypiggyInfo(const Json &result);
	// A pig was broken: books what was in it, and raises "evt_luckypiggy_get_reward".
	static void ParseLuckypiggyGetReward(const Json &result);
	// What the player has seen of the task at this place of Missions::dailyTasks.
	static SeenState SeenStateOf(int task);
	static void MarkSeen(int task, SeenState state);
	// The progress of the running task, from 0 to 1.
	static float TaskFraction() { return taskProgress.Fraction(); }
	// The points that the running task brings.
	static int taskPoint();

	// No task of the day is left.
	static bool allTaskComplete();
	// The tasks of a new day can be requested.
	static bool IsDayOver() { return !missions.dailyTasks.empty() && !missions.daily_time_left; }
	static int TaskCount() { return int(missions.dailyTasks.size()); }
	static int ChestCount() { return int(missions.weekTasks.size()); }
	static const WeekTask &ChestTask(Chest chest) { return missions.weekTasks.at(chest - SMALL_CHEST); }
	static int GoldHammers() { return luckyPigs.goldPiggyInfo.hammerCount; }
	static int SilverHammers() { return luckyPigs.silverPiggyInfo.hammerCount; }
	static bool IsSmashDay() { return luckyPigs.IsSmashDay(); }

	static inline PerPlayer<Missions, SlotsMissionModel> missions;
	// The progress in the running task. A spin may tell it before the tasks are known.
	static inline PerPlayer<DailyProgress, SlotsMissionModel> taskProgress;
	// What the last task or chest has paid.
	static inline PerPlayer<Rewards, SlotsMissionModel> taskRewards;

	static inline PerPlayer<MissionPigs, SlotsMissionModel> luckyPigs;
	// The last blow.
	static inline PerPlayer<PiggyRewardInfo, SlotsMissionModel> piggyReward;

private:
	static void ParseTaskReward(const Json &rewards) { taskRewards = ReadAndBookRewards(rewards); }
	// Forgets what the player has seen of earlier tasks, when new ones begin.
	static void InitMissionData();
	// Tasks that the server has locked or paid need no animation any more, except for one whose reward is still being shown.
	static void UpdateSeenStates();
};
}
