#include "SlotsMissionModel.h"

#include "client/core/EventCenter.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "engine/reflect/Reflect.h"
#include "engine/system/Settings.h"

using namespace std;

namespace NS_SLOTS {
void DailyTask::Read(const Json &in)
{
	// The server sends these in place of the progress.
	static const map<int64_t, State> STATES{{-1, REACHED}, {-2, COLLECTED}, {-3, LOCKED}};
	const auto found = STATES.find(SlotsDataParser::Long(in, "task_process"));
	state = found == STATES.end() ? RUNNING : found->second;
	if(IsCurrent())
		READ(in, task_value, task_description, task_rewards);
}

void PiggyInfo::Break(int pig)
{
	hammerCount = max(hammerCount - 1, 0);
	if(pig >= 0 && pig < ssize(state))
		state[pig] = 1;
}

void SlotsMissionModel::ParseMissionInfo(const Json &info)
{
	Missions told{
		.dailyTasks = Get<vector<DailyTask>>(info, "daily_task_info"),
		.daily_time_left = Get<TimeLeft>(info, "daily_ttl"),
		.week_time_left = Get<TimeLeft>(info, "week_ttl"),
	};
	if(const Json *week = JsonObj(info, "week_task_info")) {
		told.weekTasks = Get<vector<WeekTask>>(*week, "week_reward_detail");
		told.week_task_progress = Int(*week, "process");
	}
	DailyProgress progress = current();
	const auto running = ranges::find_if(told.dailyTasks, &DailyTask::IsCurrent);
	if(running != told.dailyTasks.end()) {
		progress.Read(info.At("daily_task_info").At(int(running - told.dailyTasks.begin())));
		if(running->state == DailyTask::REACHED)
			progress.task_process = progress.task_target;
	}

	missions = std::move(told);
	current = allTaskComplete() ? DailyProgress() : progress;
	// 1 when new tasks begin.
	if(Int(info, "unlock_flag") == 1)
		InitMissionData();
	UpdateSeenStates();
}

void SlotsMissionModel::ParseDailytaskUpdate(const Json &result)
{
	current = DailyProgress();
	current.Read(result);
}

void SlotsMissionModel::ParseLuckypiggyInfo(const Json &result)
{
	Json info = GetRequired<Json>(result, "info");
	auto readPiggy = [&info](PiggyInfo &piggy, const char *hammersKey, const char *pigsKey) {
		piggy.hammerCount = Int(info, hammersKey);
		if(const Json *pigs = JsonObj(info, pigsKey)) {
			piggy.state = Get<vector<int32_t>>(*pigs, "_list");
			piggy.reward = Get<vector<Reward>>(*pigs, "_rewards");
		}
	};

	// -1 on the day itself.
	piggies.smash_day_ttl = TimeLeft(Int(info, "smash_day_ttl"));
	piggies.week_ttl = TimeLeft(Int(info, "week_ttl"));
	readPiggy(piggies.goldPiggyInfo, "gold_hammer_count", "gold_piggy_info");
	readPiggy(piggies.silverPiggyInfo, "silver_hammer_count", "silver_piggy_info");
}

void SlotsMissionModel::ParseLuckypiggyGetReward(const Json &result)
{
	piggyReward.code = Int(result, "code", -1);
	piggyReward.rewardId = Int(result, "reward_id");
	piggyReward.piggyType = Get<EPiggyType>(result, "piggy_type");
	if(piggyReward.HasBrokenPig())
		piggies.Of(piggyReward.piggyType).Break(piggyReward.rewardId - 1);
	piggyReward.rewards = piggyReward.code == PiggyRewardInfo::PAID ? ReadAndBookRewards(JArrayObj(result, "rewards")) : Rewards();
}

int32_t SlotsMissionModel::taskPoint()
{
	const auto running = ranges::find_if(missions.dailyTasks, &DailyTask::IsCurrent);
	return running == missions.dailyTasks.end() ? 0 : running->task_value;
}

bool SlotsMissionModel::allTaskComplete()
{
	auto isCollected = [](const DailyTask &task) { return task.state == DailyTask::COLLECTED; };
	return !missions.dailyTasks.empty() && ranges::all_of(missions.dailyTasks, isCollected);
}

void SlotsMissionModel::InitMissionData()
{
	constexpr int TASKS_A_DAY = 3;
	for(int task = 0; task < TASKS_A_DAY; ++task)
		MarkSeen(task, task == 0 ? OPENED : UNSEEN);
}

void SlotsMissionModel::UpdateSeenStates()
{
	for(int i = 0; i < TaskCount(); ++i) {
		const DailyTask::State state = missions.dailyTasks[i].state;
		if(state == DailyTask::LOCKED)
			MarkSeen(i, UNSEEN);
		else if(state == DailyTask::COLLECTED && SeenStateOf(i) != COLLECTING)
			MarkSeen(i, OVER);
	}
}

SlotsMissionModel::SeenState SlotsMissionModel::SeenStateOf(int task) { return SeenState(Settings::GetInt(StateKey(task))); }
void SlotsMissionModel::MarkSeen(int task, SeenState state) { Settings::SetInt(StateKey(task), state); }
Text SlotsMissionModel::StateKey(int task) { return to_string(Me::userId) + "_dailytask_state_" + to_string(task); }

HANDLE("hall_task_system_get_info", const Json &msg)
{
	const Json *info = SlotsDataParser::ResultInfo(msg);
	if(!info)
		return;
	SlotsMissionModel::ParseMissionInfo(*info);
	EventCenter::Trigger("evt_update_daily_task_info");
}

HANDLE("hall_task_system_get_daily_reward", const Json &msg)
{
	const Json *result = SlotsDataParser::JsonObj(msg, "result");
	if(!result || SlotsDataParser::Int(*result, "code", -1))
		return;
	SlotsMissionModel::ParseTaskReward(SlotsDataParser::JArrayObj(*result, "rewards"));
	SlotsMissionModel::CountTaskPoints();
	EventCenter::Trigger("evt_receive_daily_task_reward");
}

HANDLE("hall_lucky_piggy_get_info", const Json &msg)
{
	SlotsMissionModel::ParseLuckypiggyInfo(SlotsDataParser::GetRequired<Json>(msg, "result"));
	EventCenter::Trigger("evt_update_luckypiggy_info");
}

HANDLE("hall_lucky_piggy_get_reward", const Json &msg)
{
	SlotsMissionModel::ParseLuckypiggyGetReward(SlotsDataParser::GetRequired<Json>(msg, "result"));
	EventCenter::Trigger("evt_luckypiggy_get_reward");
}

REFLECT(SlotsMissionModel, Shared)
{
	STATICS(IsSmashDay, TaskCount, ChestCount, GoldHammers, SilverHammers);
	STATIC_VALUES(taskPoint);
	STATICS_OF(missions, week_task_progress);
	STATIC_AS(curTaskProgress, current, task_process);
	STATIC_AS(curTaskTarget, current, task_target);
	STATIC_AS(curTaskIsEnd, current, is_end);
}
}
