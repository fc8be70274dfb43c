// The missions: three tasks a day, one after the other, chests for the points of a week, and the pigs that hammers break on its last day.
#pragma once

#include "client/core/PerPlayer.h"
#include "client/core/TimeLeft.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace NS_SLOTS {
// A reward as the server lists it.
struct Reward {
	Text name;
	int64_t count = 0;
	void Read(const Json &in) { READ(in, name, count); }
};

// A task of the day. The progress of the running one is SlotsMissionModel::current.
struct DailyTask {
	enum State { LOCKED, RUNNING, REACHED, COLLECTED };
	void Read(const Json &in);
	// Only the current one is sent with its content.
	bool IsCurrent() const { return state == RUNNING || state == REACHED; }

	State state = RUNNING;
	// The points that it is worth.
	int32_t task_value = 0;
	// The key of a text with a placeholder for the target.
	Text task_description;
	std::vector<Reward> task_rewards;
};

// The progress in the running task.
struct DailyProgress {
	int64_t task_process = 0, task_target = 0;
	// 1 when the task is done.
	int32_t is_end = 0;

	float Fraction() const { return task_target > 0 ? std::min(float(double(task_process) / double(task_target)), 1.f) : 0; }
	void Read(const Json &in) { READ(in, task_process, task_target, is_end); }
};

// A chest of the week, which opens at `task_target` points.
struct WeekTask {
	int32_t task_target = 0, is_got = 0;
	std::vector<Reward> task_rewards;
	void Read(const Json &in) { READ(in, task_target, is_got, task_rewards); }
};

enum class EPiggyType { GoldPiggy = 1, SilverPiggy };

// The pigs of one kind, and their hammers.
struct PiggyInfo {
	int32_t hammerCount = 0;
	// 0 for each whole pig.
	std::vector<int32_t> state;
	std::vector<Reward> reward;
	bool IsBroken(int pig) const { return pig < std::ssize(state) && state[pig]; }
	// A hammer has hit the pig, and is used up.
	void Break(int pig);
};
using GoldPiggyInfo = PiggyInfo;
using SilverPiggyInfo = PiggyInfo;

// The result of the last blow.
struct PiggyRewardInfo {
	// The server's codes for a blow; all others refuse it. An empty pig costs a hammer, too.
	enum { PAID, EMPTY };
	bool HasBrokenPig() const { return code == PAID || code == EMPTY; }

	int32_t code = 0, rewardId = 0;
	EPiggyType piggyType = EPiggyType::GoldPiggy;
	Rewards rewards;
};

struct SlotsMissionModel : SlotsDataParser {
	// The last state of a task that the player has seen, which the device keeps. A task is COLLECTING while its reward is being shown,
	// and OVER afterwards.
	enum SeenState { UNSEEN, OPENED, DOING, COLLECTING, OVER };
	// The chests of the week, as the server numbers them.
	enum Chest { SMALL_CHEST = 1, BIG_CHEST };

	static void ParseMissionInfo(const Json &info);
	// Books what a task has paid.
	static void ParseTaskReward(const Json &rewards) { taskRewards = ReadAndBookRewards(rewards); }
	// The running task was paid: the week counts its points before the server tells the new state.
	static void CountTaskPoints() { week_task_progress += int32_t(taskPoint); }
	static void ParseDailytaskUpdate(const Json &result);
	static void ParseLuckypiggyInfo(const Json &result);
	// A pig was broken: books what was in it.
	static void ParseLuckypiggyGetReward(const Json &result);
	// Forgets what the player has seen of earlier tasks, when new ones begin.
	static void InitMissionData();
	// What the player has seen of the task at this place of dailyTasks.
	static SeenState SeenStateOf(int task);
	static void MarkSeen(int task, SeenState state);
	// Called every second by views with a countdown, for the tasks of a new day.
	static void RequestWhenOver();
	// The progress of the running task, from 0 to 1.
	static float TaskFraction() { return current.Fraction(); }

	// No task of the day is left.
	static bool allTaskComplete();
	static int32_t TaskCount() { return int32_t(dailyTasks.size()); }
	static int32_t ChestCount() { return int32_t(weekTasks.size()); }
	static const WeekTask &ChestTask(Chest chest) { return weekTasks.at(chest - SMALL_CHEST); }
	static int32_t GoldHammers() { return goldPiggyInfo.hammerCount; }
	static int32_t SilverHammers() { return silverPiggyInfo.hammerCount; }
	static const PiggyInfo &Piggy(EPiggyType type) { return MutablePiggy(type); }
	// The pigs can be broken today.
	static bool IsSmashDay() { return smash_day_ttl && !*smash_day_ttl; }
	static int64_t SecondsToSmashDay() { return smash_day_ttl ? int64_t(*smash_day_ttl) : 0; }

	static inline PerPlayer<std::vector<DailyTask>, SlotsMissionModel> dailyTasks;
	// The progress in the running one. A spin may tell it before the tasks are known.
	static inline PerPlayer<DailyProgress, SlotsMissionModel> current;
	// The chests of the week.
	static inline PerPlayer<std::vector<WeekTask>, SlotsMissionModel> weekTasks;
	// The points of the week, and those that the running task brings.
	static inline PerPlayer<int32_t, SlotsMissionModel> week_task_progress = 0, taskPoint = 0;
	// Until new tasks and new chests come.
	static inline PerPlayer<TimeLeft, SlotsMissionModel> daily_time_left, week_time_left;
	// What the last task or chest has paid.
	static inline PerPlayer<Rewards, SlotsMissionModel> taskRewards;

	// Until the pigs can be broken; none before the first answer.
	static inline PerPlayer<std::optional<TimeLeft>, SlotsMissionModel> smash_day_ttl;
	// Until the pigs of the week are gone.
	static inline PerPlayer<TimeLeft, SlotsMissionModel> week_ttl;
	// The last blow.
	static inline PerPlayer<PiggyRewardInfo, SlotsMissionModel> piggyReward;

private:
	// Tasks that the server has locked or paid need no animation any more, except for one whose reward is still being shown.
	static void UpdateSeenStates();
	// The setting that keeps the task's SeenState.
	static Text StateKey(int task);
	static PiggyInfo &MutablePiggy(EPiggyType type) { return type == EPiggyType::GoldPiggy ? goldPiggyInfo : silverPiggyInfo; }

	static inline PerPlayer<GoldPiggyInfo> goldPiggyInfo;
	static inline PerPlayer<SilverPiggyInfo> silverPiggyInfo;
};
}
