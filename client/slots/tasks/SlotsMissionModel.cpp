/*
 * Turns the server's answers about tasks, chests and pigs into the shared state that the views
 * read. Each parser stores its data first and then, except for ParseDailytaskUpdate, raises an
 * event, so handlers find the new state in place. Beside this, the device keeps a seen state for
 * each task, which is brought in line whenever new mission info arrives.
 */
#include "SlotsMissionModel.h"

#include "client/core/EventCenter.h"
#include "client/core/RewardState.h"
#include "client/player/PlayerSetting.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// Keeps the task's SeenState.
	PlayerSetting SeenSetting(int task) { return {"", "_dailytask_state_" + to_string(task)}; }
}

void DailyTask::Read(const Json &in)
{
	static const map<int64_t, State> STATES{{TaskCode::READY, READY}, {TaskCode::CLAIMED, CLAIMED}, {TaskCode::LOCKED, LOCKED}};
	// The field `task_process` holds either one of the special codes or a plain amount. Any value
	// that is not in the table therefore means a running task.
	const auto found = STATES.find(SlotsDataParser::Long(in, "task_process"));
	state = found == STATES.end() ? RUNNING : found->second;
	// Other tasks keep the defaults, so their value is 0 and their rewards are empty.
	if(IsCurrent())
		READ(in, task_value, task_description, task_rewards);
}

void SlotsMissionModel::ParseMissionInfo(const Json &info)
{
	// Built aside and stored in one go below. Without week info the chests are empty and the
	// points 0.
	Missions told{
		.dailyTasks = Get<vector<DailyTask>>(info, "daily_task_info"),
		.daily_time_left = Get<TimeLeft>(info, "daily_ttl"),
		.week_time_left = Get<TimeLeft>(info, "week_ttl"),
	};
	if(const Json *week = JsonObj(info, "week_task_info")) {
		told.weekTasks = Get<vector<WeekTask>>(*week, "week_reward_detail");
		told.weekPoints = Int(*week, "process");
	}
	DailyProgress progress = taskProgress();
	const auto running = ranges::find_if(told.dailyTasks, &DailyTask::IsCurrent);
	if(running != told.dailyTasks.end()) {
		// The list and the JSON array share their order, so a current task in second place is read
		// from entry 1.
		progress.Read(info.At("daily_task_info").At(int(running - told.dailyTasks.begin())));
		// For a ready task `task_process` is a code and no amount, so the target takes its place
		// and the fraction becomes 1.
		if(running->state == DailyTask::READY)
			progress.task_process = progress.task_target;
	}

	// Must come before the calls below, because allTaskComplete and UpdateSeenStates read the
	// stored missions.
	missions = std::move(told);
	taskProgress = allTaskComplete() ? DailyProgress() : progress;
	// 1 when new tasks begin.
	if(Int(info, "unlock_flag") == 1)
		InitMissionData();
	// Runs after InitMissionData, so that tasks already claimed end up OVER and not UNSEEN.
	UpdateSeenStates();
	EventCenter::Trigger("evt_update_daily_task_info");
}

void SlotsMissionModel::ParseDailytaskUpdate(const Json &result)
{
	// Starts from zero, so that nothing of an earlier task remains where the answer lacks a field.
	taskProgress = DailyProgress();
	taskProgress.Read(result);
}

void SlotsMissionModel::BookTaskReward(const Json &rewards)
{
	// Must precede the event, whose handler in the card shows taskRewards.
	ParseTaskReward(rewards);
	// The week counts the task's points before the server tells the new state.
	missions.weekPoints += taskPoint();
	EventCenter::Trigger("evt_receive_daily_task_reward");
}

void SlotsMissionModel::BookChestReward(const Json &rewards)
{
	ParseTaskReward(rewards);
	EventCenter::Trigger("evt_receive_week_reward");
}

void SlotsMissionModel::ParseLuckypiggyInfo(const Json &result)
{
	luckyPigs.Read(GetRequired<Json>(result, "info"));
	EventCenter::Trigger("evt_update_luckypiggy_info");
}

void SlotsMissionModel::ParseLuckypiggyGetReward(const Json &result)
{
	piggyReward.code = Int(result, "code", -1);
	piggyReward.rewardId = Int(result, "reward_id");
	piggyReward.piggyType = Get<EPiggyType>(result, "piggy_type");
	// The server counts pigs from 1 and the model from 0: reward id 3 breaks pig 2.
	if(piggyReward.HasBrokenPig())
		luckyPigs.Break(piggyReward.piggyType, piggyReward.rewardId - 1);
	// Only a paid blow books anything. Otherwise the list is emptied, or the rewards of the last
	// blow would be shown again.
	piggyReward.rewards = piggyReward.code == PiggyRewardInfo::PAID ? ReadAndBookRewards(JArrayObj(result, "rewards")) : Rewards();
	EventCenter::Trigger("evt_luckypiggy_get_reward");
}

void SlotsMissionModel::InitMissionData()
{
	constexpr int TASKS_A_DAY = 3;
	// The first task starts as OPENED, the later ones as UNSEEN.
	for(int task = 0; task < TASKS_A_DAY; ++task)
		MarkSeen(task, task == 0 ? OPENED : UNSEEN);
}

SlotsMissionModel::SeenState SlotsMissionModel::SeenStateOf(int task) { return SeenState(SeenSetting(task).GetInt()); }

void SlotsMissionModel::MarkSeen(int task, SeenState state) { SeenSetting(task).SetInt(state); }

int SlotsMissionModel::taskPoint()
{
	// No task is current when all are claimed or none are known, and the points are then 0.
	const auto running = ranges::find_if(missions.dailyTasks, &DailyTask::IsCurrent);
	return running == missions.dailyTasks.end() ? 0 : running->task_value;
}

bool SlotsMissionModel::allTaskComplete()
{
	auto isClaimed = [](const DailyTask &task) { return task.state == DailyTask::CLAIMED; };
	// The check for an empty list is needed because all_of is true for one, which would report a
	// finished day before any tasks are known.
	return !missions.dailyTasks.empty() && ranges::all_of(missions.dailyTasks, isClaimed);
}

void SlotsMissionModel::UpdateSeenStates()
{
	for(int i = 0; i < TaskCount(); ++i) {
		const DailyTask::State state = missions.dailyTasks[i].state;
		if(state == DailyTask::LOCKED)
			MarkSeen(i, UNSEEN);
		else if(state == DailyTask::CLAIMED && SeenStateOf(i) != CLAIMING)
			MarkSeen(i, OVER);
	}
}

REFLECT(SlotsMissionModel, Shared)
{
	STATICS(IsSmashDay, TaskCount, ChestCount, GoldHammers, SilverHammers);
	STATIC_VALUES(taskPoint);
	STATIC_AS(week_task_progress, missions, weekPoints);
	STATIC_AS(curTaskProgress, taskProgress, task_process);
	STATIC_AS(curTaskTarget, taskProgress, task_target);
	STATIC_AS(curTaskIsEnd, taskProgress, is_end);
}
}
