#include "NewcomerTasks.h"

#include "client/tables/FishTables.h"
#include "client/tables/Tasks.h"
#include "client/tables/Weapons.h"
#include "engine/core/Random.h"
#include "engine/scene/Time.h"
#include "sandbox/Answer.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/FishFacts.h"

using namespace std;

namespace Rivu {
namespace {
	// So many hits are enough for a fish that the task asks for.
	constexpr int HITS_FOR_WANTED = 40;
	const SavedValue<int> NEWCOMER_TASK_HITS{"newcomerTaskHits"};
	// Whether the player has used the lock: the task that asks for it is then done when it begins.
	const SavedValue<bool> HAS_LOCKED{"hasLocked"};
	// Whether the player has used the freeze, for the task that asks for it.
	const SavedValue<bool> HAS_FROZEN{"hasFrozen"};

	// Each task pays what the next ones need: diamonds before a better cannon, a skill before it is asked for.
	struct Task {
		NewcomerTasks::Goal goal;
		const char *name, *icon;
		// How the names of the tracks begin that have the wanted fish.
		const char *track = nullptr;
		// The wanted fish's family in the table of fish.
		const char *family = nullptr;
	};
	constexpr Task TASKS[] = {
		{.goal = NewcomerTasks::SHOOT, .name = "string_xinshourenwu1", .icon = "icon_gold"},
		{.goal = NewcomerTasks::CATCH, .name = "string_xinshourenwu2", .icon = "newbie_task_fish"},
		{.goal = NewcomerTasks::CANNON, .name = "string_xinshourenwu3", .icon = "newbie_task_cannon"},
		{.goal = NewcomerTasks::LOCK, .name = "使用锁定", .icon = "icon_lock"},
		{.goal = NewcomerTasks::FREEZE, .name = "使用冰冻", .icon = "icon_frozen"},
		{
			.goal = NewcomerTasks::CATCH_GOLDEN,
			.name = "string_xinshourenwu7",
			.icon = "newbie_task_golden",
			.track = "wanted_gold",
			.family = "golden",
		},
		{.goal = NewcomerTasks::CANNON, .name = "string_xinshourenwu6", .icon = "newbie_task_cannon"},
		{
			.goal = NewcomerTasks::CATCH_BOMB_CRAB,
			.name = "string_xinshourenwu8",
			.icon = "newbie_task_bomb",
			.track = "wanted_bomb",
			.family = "bomb",
		},
		{.goal = NewcomerTasks::CANNON, .name = "string_xinshourenwu9", .icon = "newbie_task_cannon"},
	};

	// The task that the player works on; none after the last one.
	const Task *CurrentTask(const Account &account)
	{
		const int number = account.Read(Saved::NEWCOMER_TASK_INDEX);
		const bool hasTasks = !account.Read(TestSettings::CALM) || account.IsNewcomer();
		return hasTasks && number >= 0 && number < int(size(TASKS)) ? &TASKS[number] : nullptr;
	}

	// The saved value for the use of a skill; none for other goals.
	const SavedValue<bool> *SavedSkillUse(NewcomerTasks::Goal goal)
	{
		if(goal == NewcomerTasks::LOCK)
			return &HAS_LOCKED;
		return goal == NewcomerTasks::FREEZE ? &HAS_FROZEN : nullptr;
	}

	// The task's number in messages.
	int NumberOf(const Task &task) { return 1 + int(&task - TASKS); }
	const Config::NewbieTaskConfig &RowOf(const Task &task) { return Config::newbieTaskConfig.At(NumberOf(task)); }
	int TargetOf(const Task &task) { return RowOf(task).number; }

	Json RewardOf(const Task &task) { return Account::Rewards({{RowOf(task).reward, RowOf(task).reward_number}}); }

	const char *IconOf(int item)
	{
		static const map<int, const char *> icons{
			{CurrencyId::COINS, "icon_gold"},
			{CurrencyId::DIAMONDS, "icon_diamond"},
			{ItemId::LOCK, "icon_lock"},
			{ItemId::FREEZE, "icon_frozen"},
			{ItemId::SUMMON, "icon_summon"},
			{ItemId::FURY, "icon_fury1"},
		};
		auto icon = icons.find(item);
		return icon == icons.end() ? "icon_gift" : icon->second;
	}
}

void NewcomerTasks::OnSitDown()
{
	// The wanted fish does not come at once each time.
	nextFishTime = Time::RealTime() + Random::Range(5.f, 20.f);
	if(HasBegun())
		SendTask();
}

void NewcomerTasks::CountGoal(Goal goal)
{
	const Task *task = CurrentTask(server.account);
	if(!task)
		return;

	if(const SavedValue<bool> *used = SavedSkillUse(goal))
		server.account.Write(*used, true);
	const bool counts = task->goal == goal && (goal == CANNON || GetProgress() < TargetOf(*task));
	if(!counts && HasBegun())
		return;

	if(goal == CANNON)
		server.account.Write(Saved::NEWCOMER_TASK_PROGRESS, 0);
	else
		server.account.Write(Saved::NEWCOMER_TASK_PROGRESS, counts ? GetProgress() + 1 : GetProgress());
	SendTask();
}

Json NewcomerTasks::ClaimReward()
{
	constexpr double PAYMENT_SHOW_SECONDS = 1;
	const Task *task = CurrentTask(server.account);
	if(!task || GetProgress() < TargetOf(*task))
		return {};

	Json reward = RewardOf(*task);
	server.account.AddRewards(reward);
	server.account.Increase(Saved::NEWCOMER_TASK_INDEX);

	const Task *next = CurrentTask(server.account);
	const SavedValue<bool> *used = next ? SavedSkillUse(next->goal) : nullptr;
	const bool isDoneAlready = used && server.account.Read(*used);
	server.account.Write(Saved::NEWCOMER_TASK_PROGRESS, isDoneAlready ? 1 : 0);
	nextTaskTime = Time::RealTime() + PAYMENT_SHOW_SECONDS;
	return reward;
}

void NewcomerTasks::SendTask()
{
	nextTaskTime.reset();
	const Task *task = CurrentTask(server.account);
	if(!task)
		return;

	const Json info{
		{"target", task->name},
		{"missionId", NumberOf(*task)},
		{"number", TargetOf(*task)},
		{"progress", GetProgress()},
		{"target_icon", task->icon},
		{"isFinish", int(GetProgress() >= TargetOf(*task))},
		{"isRewarded", 0},
		{"reward", RewardOf(*task)},
		{"reward_icon", IconOf(RowOf(*task).reward)},
	};
	server.Send("newUserTaskInfo", {{"code", 0}, {"new_user_task_can_show", true}, {"new_user_task_info", info}});
}

bool NewcomerTasks::IsAskedFor(Goal goal) const
{
	const Task *task = CurrentTask(server.account);
	return task && task->goal == goal && GetProgress() < TargetOf(*task);
}

// The progress may have changed since the last task was paid.
void NewcomerTasks::Update()
{
	if(nextTaskTime && Time::RealTime() >= *nextTaskTime)
		SendTask();
}

Text NewcomerTasks::ChooseWantedTrack()
{
	constexpr double FISH_SECONDS = 20;
	const Task *task = CurrentTask(server.account);
	if(!task || !task->track || !HasBegun() || GetProgress() >= TargetOf(*task) || Time::RealTime() < nextFishTime)
		return "";
	nextFishTime = Time::RealTime() + FISH_SECONDS;
	return task->track;
}

void NewcomerTasks::CountHit(int kind)
{
	if(IsWanted(kind))
		server.account.Write(NEWCOMER_TASK_HITS, server.account.Read(NEWCOMER_TASK_HITS) % HITS_FOR_WANTED + 1);
}

bool NewcomerTasks::HasToCatch(int kind) const
{
	constexpr int SHOTS_FOR_FIRST = 5;
	if(IsWanted(kind))
		return server.account.Read(NEWCOMER_TASK_HITS) >= HITS_FOR_WANTED;
	const Task *task = CurrentTask(server.account);
	const bool isUsualFish = FishFacts::TypeOfFish(kind) <= Config::Fish::BONUS && FishFacts::Family(kind).empty();
	const bool isFirst = task && task->goal <= CATCH && isUsualFish && !server.account.Has(Saved::CATCHES);
	return isFirst && server.account.Read(Saved::SHOTS) >= SHOTS_FOR_FIRST;
}

bool NewcomerTasks::IsWanted(int kind) const
{
	const Task *task = CurrentTask(server.account);
	return task && task->family && FishFacts::Family(kind) == task->family && GetProgress() < TargetOf(*task);
}

int NewcomerTasks::GetProgress() const
{
	const Task *task = CurrentTask(server.account);
	if(task && task->goal == CANNON)
		return min(Config::weapons.At(server.account.Read(Saved::BEST_CANNON)).multiple, TargetOf(*task));
	return server.account.Read(Saved::NEWCOMER_TASK_PROGRESS);
}

ANSWER("table_call2_new_user_task_reward")
{
	Json reward = Feature<NewcomerTasks>().ClaimReward();
	Json result{{"action", "new_user_task_reward"}, {"code", Sandbox::ResultCode(bool(reward))}};
	if(reward)
		result.Set("reward", reward);
	Send("game", result);
	// The client does not know the current task.
	if(!reward)
		Feature<NewcomerTasks>().SendTask();
}
}
