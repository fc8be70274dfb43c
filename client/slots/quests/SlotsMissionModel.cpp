/*
 * Keeps the state of the tasks, chests and pigs for each player, as the server's answers tell it.
 * The handlers store an answer first and only then trigger an event or queue an action, so that
 * listeners read the new state. A full mission answer replaces tasks, chests and countdowns;
 * between such answers, updates replace only the progress of the running task, and a paid task
 * adds its points to the week. What the player has seen of a task lives in the device's settings
 * instead and is adjusted after each full answer.
 */
#include "SlotsMissionModel.h"

#include "client/core/Cooldown.h"
#include "client/core/EventCenter.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "engine/reflect/Reflect.h"
#include "engine/system/Settings.h"

using namespace std;

namespace NS_SLOTS {
void DailyTask::Read(const Json &in)
{
	// The server sends these in place of the progress.
	static const map<int64_t, State> STATES{{-1, REACHED}, {-2, COLLECTED}, {-3, LOCKED}};
	// Any number outside the map is real progress: 5 leaves the task RUNNING, while -1 makes it
	// REACHED.
	const auto found = STATES.find(SlotsDataParser::Long(in, "task_process"));
	state = found == STATES.end() ? RUNNING : found->second;
	if(IsCurrent())
		READ(in, task_value, task_description, task_rewards);
}

void PiggyInfo::Break(int pig)
{
	// The hammer is used up even when the index fits no pig, and the count never drops below 0.
	hammerCount = max(hammerCount - 1, 0);
	if(pig >= 0 && pig < ssize(state))
		state[pig] = 1;
}

void SlotsMissionModel::ParseMissionInfo(const Json &info)
{
	auto newTasks = Get<vector<DailyTask>>(info, "daily_task_info");
	const Json *week = JsonObj(info, "week_task_info");
	auto newChests = week ? Get<vector<WeekTask>>(*week, "week_reward_detail") : vector<WeekTask>();
	// Starts from the stored progress, which therefore survives an answer in which tasks are left
	// but none is running.
	DailyProgress progress = current();
	const auto running = ranges::find_if(newTasks, &DailyTask::IsCurrent);
	if(running != newTasks.end()) {
		// The progress lies in the same JSON element as the task, so the task's position finds it.
		// This has to happen before newTasks is moved away.
		progress.Read(info.At("daily_task_info").At(int(running - newTasks.begin())));
		// A reached task carries -1 in place of its progress. With a target of 20 the progress
		// becomes 20, and TaskFraction gives 1.
		if(running->state == DailyTask::REACHED)
			progress.task_process = progress.task_target;
		taskPoint = running->task_value;
	}

	dailyTasks = std::move(newTasks);
	weekTasks = std::move(newChests);
	// allTaskComplete reads dailyTasks, so the new list must be stored before this.
	current = allTaskComplete() ? DailyProgress() : progress;
	week_task_progress = week ? Int(*week, "process") : 0;
	daily_time_left = TimeLeft(Int(info, "daily_ttl"));
	week_time_left = TimeLeft(Int(info, "week_ttl"));
	// 1 when new tasks begin.
	if(Int(info, "unlock_flag") == 1)
		InitMissionData();
	// Runs after the reset, so that the states just sent win: a first task that is already
	// collected ends as OVER, not as OPENED.
	UpdateSeenStates();
}

void SlotsMissionModel::ParseDailytaskUpdate(const Json &result)
{
	// Starts from zero, so that nothing of the earlier task's progress is carried over.
	current = DailyProgress();
	current.Read(result);
}

void SlotsMissionModel::ParseLuckypiggyInfo(const Json &result)
{
	Json info = GetRequired<Json>(result, "info");
	auto readPiggy = [&info](PiggyInfo &piggy, const char *hammersKey, const char *pigsKey) {
		piggy.hammerCount = Int(info, hammersKey);
		// Without this object the pigs and rewards known so far stay, while the hammers are
		// replaced in either case.
		if(const Json *pigs = JsonObj(info, pigsKey)) {
			piggy.state = Get<vector<int32_t>>(*pigs, "_list");
			piggy.reward = Get<vector<Reward>>(*pigs, "_rewards");
		}
	};

	// -1 on the day itself.
	smash_day_ttl = TimeLeft(Int(info, "smash_day_ttl"));
	week_ttl = TimeLeft(Int(info, "week_ttl"));
	readPiggy(goldPiggyInfo, "gold_hammer_count", "gold_piggy_info");
	readPiggy(silverPiggyInfo, "silver_hammer_count", "silver_piggy_info");
}

void SlotsMissionModel::ParseLuckypiggyGetReward(const Json &result)
{
	// An answer without a code counts as refused: no pig breaks, no hammer is lost and nothing is
	// booked.
	piggyReward.code = Int(result, "code", -1);
	piggyReward.rewardId = Int(result, "reward_id");
	piggyReward.piggyType = Get<EPiggyType>(result, "piggy_type");
	// The server counts the pigs from 1, so reward_id 3 breaks state[2]. An empty pig breaks too,
	// but only PAID books rewards below.
	if(piggyReward.HasBrokenPig())
		MutablePiggy(piggyReward.piggyType).Break(piggyReward.rewardId - 1);
	piggyReward.rewards = piggyReward.code == PiggyRewardInfo::PAID ? ReadAndBookRewards(JArrayObj(result, "rewards")) : Rewards();
}

bool SlotsMissionModel::allTaskComplete()
{
	auto isCollected = [](const DailyTask &task) { return task.state == DailyTask::COLLECTED; };
	// all_of is true for an empty list, so without the first check a player whose tasks have not
	// come yet would count as done.
	return !dailyTasks.empty() && ranges::all_of(dailyTasks(), isCollected);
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
		const DailyTask::State state = dailyTasks[i].state;
		if(state == DailyTask::LOCKED)
			MarkSeen(i, UNSEEN);
		else if(state == DailyTask::COLLECTED && SeenStateOf(i) != COLLECTING)
			MarkSeen(i, OVER);
	}
}

SlotsMissionModel::SeenState SlotsMissionModel::SeenStateOf(int task) { return SeenState(Settings::GetInt(StateKey(task))); }
void SlotsMissionModel::MarkSeen(int task, SeenState state) { Settings::SetInt(StateKey(task), state); }
// The user id keeps players who share a device apart.
Text SlotsMissionModel::StateKey(int task) { return to_string(Me::userId) + "_dailytask_state_" + to_string(task); }

void SlotsMissionModel::RequestWhenOver()
{
	constexpr double RETRY_SECONDS = 10;
	static Cooldown renewal;
	// The cooldown is tried last, so that it starts only when a request is really due. All callers
	// share it.
	if(!dailyTasks.empty() && !daily_time_left && renewal.Begin(RETRY_SECONDS))
		SlotsMsgFactory::SlotsDailyTaskGetInfo();
}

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
	// A missing code reads as -1 and, like any code but 0, ends here without rewards or event.
	if(!result || SlotsDataParser::Int(*result, "code", -1))
		return;
	SlotsMissionModel::ParseTaskReward(SlotsDataParser::JArrayObj(*result, "rewards"));
	// Adds the points stored for the paid task, so it must run before a new task list replaces
	// taskPoint.
	SlotsMissionModel::CountTaskPoints();
	EventCenter::Trigger("evt_receive_daily_task_reward");
}

HANDLE("hall_task_system_get_week_reward", const Json &msg)
{
	const Json *result = SlotsDataParser::JsonObj(msg, "result");
	if(!result || SlotsDataParser::Int(*result, "code", -1))
		return;
	// Only the full answer tells which chests are taken, so it is requested again.
	SlotsMsgFactory::SlotsDailyTaskGetInfo();
	SlotsMissionModel::ParseTaskReward(SlotsDataParser::JArrayObj(*result, "rewards"));
	EventCenter::Trigger("evt_receive_week_reward");
}

// The progress is shown after the spin that has caused it.
HANDLE("hall_task_system_update", const Json &msg)
{
	SlotsMissionModel::ParseDailytaskUpdate(SlotsDataParser::GetRequired<Json>(msg, "result"));
	SlotsActionMgr::Inst().addOneAction("evt_update_task_progress", {}, SlotsActionMgr::DAILY_TASKS);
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
	STATICS(week_task_progress, taskPoint, IsSmashDay, TaskCount, ChestCount, GoldHammers, SilverHammers);
	AddStatic("curTaskProgress", &Writable(SlotsMissionModel::current).task_process);
	AddStatic("curTaskTarget", &Writable(SlotsMissionModel::current).task_target);
	AddStatic("curTaskIsEnd", &Writable(SlotsMissionModel::current).is_end);
}
}
