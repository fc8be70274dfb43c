/*
 * Leads a new player through a fixed row of tasks, one at a time. The account's notes hold the
 * index of the present task and its progress, so both outlast a visit. CountGoal raises the
 * progress and sends it, ClaimReward pays and moves the index on, and Update announces the next
 * task a second later. For tasks about a certain fish, WantedTrack brings that fish and
 * IsCertainCatch makes sure it is caught in the end. The progress note also marks that the player
 * has begun: until it exists, Begin sends nothing.
 */
#include "NewbieTasks.h"

#include "ConfigTables.h"
#include "FishTables.h"
#include "Random.h"
#include "ReadNote.h"
#include "Staging.h"
#include "Time.h"

using namespace std;

namespace Rivu {
namespace {
	// The index of the present task, its progress, and hits on its fish.
	constexpr const char *TASK = "newbieTask", *DONE = "newbieDone", *HITS = "newbieHits";

	// Each task pays what the next ones need: diamonds before a better cannon, a skill before it is asked for.
	struct Task {
		// `track` and `family` are set only for tasks that want a certain fish; null switches off
		// WantedTrack and the count of hits.
		NewbieTasks::Goal goal;
		const char *name, *icon;
		const char *track = nullptr, *family = nullptr;
	};
	// The position is saved in accounts and also picks the row of "ct_newbie_task", so inserting
	// or moving a task shifts both.
	constexpr Task TASKS[] = {
		{NewbieTasks::SHOOT, "string_xinshourenwu1", "icon_gold"},
		{NewbieTasks::CATCH, "string_xinshourenwu2", "newbie_task_fish"},
		{NewbieTasks::CANNON, "string_xinshourenwu3", "newbie_task_cannon"},
		{NewbieTasks::LOCK, "使用锁定", "icon_lock"},
		{NewbieTasks::FREEZE, "使用冰冻", "icon_frozen"},
		{NewbieTasks::CATCH_GOLDEN, "string_xinshourenwu7", "newbie_task_golden", "gold_turtle_", "golden"},
		{NewbieTasks::CANNON, "string_xinshourenwu6", "newbie_task_cannon"},
		{NewbieTasks::CATCH_BOMB_CRAB, "string_xinshourenwu8", "newbie_task_bomb", "special_1402_", "bomb"},
		{NewbieTasks::CANNON, "string_xinshourenwu9", "newbie_task_cannon"},
	};

	const Task *Present(const Account &account)
	{
		// After the last task the index is 9, outside 0 to 8, and the null result ends the tasks
		// for good. In a calm staging only accounts with the "newcomer" note see them.
		int number = ReadNote<int>(account, TASK);
		return number >= 0 && number < int(size(TASKS)) && (!Staging::IsCalm(account) || account.notes.Has("newcomer"))
			? &TASKS[number]
			: nullptr;
	}

	// The note for the use of a skill: a player who knows it is not asked to show it.
	const char *Used(NewbieTasks::Goal goal)
	{
		return goal == NewbieTasks::LOCK ? "lockUsed" : goal == NewbieTasks::FREEZE ? "freezeUsed" : nullptr;
	}

	// The row comes from the task's address within TASKS, so `task` must refer to an element of
	// that array, never to a copy. The first element reads row 1.
	int Cell(const Task &task, const char *column) { return ConfigTables::ReadCell("ct_newbie_task", column, 1 + int(&task - TASKS)); }

	Json RewardOf(const Task &task)
	{
		return Account::Rewards({{ConfigTables::RewardName(Cell(task, "reward")), Cell(task, "reward_number")}});
	}

	const char *IconOf(int item)
	{
		static const map<int, const char *> icons{{Money::COINS, "icon_gold"}, {Money::DIAMONDS, "icon_diamond"},
			{ItemId::LOCK, "icon_lock"}, {ItemId::FREEZE, "icon_frozen"}, {ItemId::SUMMON, "icon_summon"}, {ItemId::FURY, "icon_fury1"}};
		auto icon = icons.find(item);
		return icon == icons.end() ? "icon_gift" : icon->second;
	}
}

int NewbieTasks::GetProgress() const
{
	const Task *task = Present(server.account);
	// Cannon tasks ignore the counter and look at the present cannon, so one that is already
	// strong enough is finished at once. The cap keeps the progress from passing the goal:
	// multiple 500 against a goal of 300 shows 300.
	if(task && task->goal == CANNON)
		return min(ConfigTables::ReadCell("ct_weapon", "multiple", ReadNote<int>(server.account, "gunLevel")), Cell(*task, "number"));
	return ReadNote<int>(server.account, DONE);
}

void NewbieTasks::Begin()
{
	// The wanted fish does not come at once each time.
	nextFish = Time::RealTime() + Random::Range(5.f, 20.f);
	if(server.account.notes.Has(DONE))
		SendTask();
}

void NewbieTasks::CountGoal(Goal goal)
{
	const Task *task = Present(server.account);
	if(!task)
		return;
	// The skill is noted even while another task is present, so that its own task can start as
	// done later.
	if(const char *used = Used(goal))
		server.account.notes.Set(used, 1);
	// A new cannon is announced each time, while other goals stop counting once the number is
	// reached.
	bool counts = task->goal == goal && (goal == CANNON || GetProgress() < Cell(*task, "number"));
	if(!counts && server.account.notes.Has(DONE))
		return;
	// The first goal of any kind creates the progress note. If a fish is caught while shooting is
	// asked for, the note starts at 0 and the task is shown; a shot would start it at 1.
	server.account.notes.Set(DONE, goal == CANNON ? 0 : GetProgress() + counts);
	SendTask();
}

// The progress may have changed since the last task was paid.
void NewbieTasks::Update()
{
	if(nextTask && Time::RealTime() >= nextTask)
		SendTask();
}

void NewbieTasks::SendTask()
{
	// Zero means that no announcement is waiting, which keeps Update from sending again.
	nextTask = 0;
	const Task *task = Present(server.account);
	if(!task)
		return;
	Json info{{"target", task->name}, {"missionId", 1 + int(task - TASKS)}, {"number", Cell(*task, "number")}, {"progress", GetProgress()},
		{"target_icon", task->icon}, {"isFinish", int(GetProgress() >= Cell(*task, "number"))}, {"isRewarded", 0},
		{"reward", RewardOf(*task)}, {"reward_icon", IconOf(Cell(*task, "reward"))}};
	server.Send("newUserTaskInfo", {{"code", 0}, {"new_user_task_can_show", true}, {"new_user_task_info", info}});
}

bool NewbieTasks::IsAskedFor(Goal goal) const
{
	const Task *task = Present(server.account);
	// Turns false with the first progress, even when the task needs more.
	return task && task->goal == goal && !GetProgress();
}

Text NewbieTasks::WantedTrack()
{
	constexpr double FISH_SECONDS = 20;
	const Task *task = Present(server.account);
	if(!task || !task->track || !server.account.notes.Has(DONE) || GetProgress() || Time::RealTime() < nextFish)
		return "";
	// A non-empty answer uses up the turn for the next 20 seconds, so the caller should ask only
	// when it can send the fish.
	nextFish = Time::RealTime() + FISH_SECONDS;
	return task->track;
}

bool NewbieTasks::IsCertainCatch(int kind)
{
	constexpr int HITS_FOR_WANTED = 40, HITS_FOR_FIRST = 5;
	const Task *task = Present(server.account);
	// The comparison with CATCH covers SHOOT and CATCH, so it depends on the order of the goals.
	// Until something is caught, an ordinary fish up to the BONUS type is certain once "exp" has
	// reached 5.
	if(task && task->goal <= CATCH && ConfigTables::TypeOfFish(kind) <= Config::Fish::BONUS && ConfigTables::Family(kind).empty() &&
		!server.account.notes.Has("caught"))
		return ReadNote<int>(server.account, "exp") >= HITS_FOR_FIRST;
	if(!task || !task->family || ConfigTables::Family(kind) != task->family || GetProgress())
		return false;
	// Hits add up over all fish of the wanted family, not for a single one. Hits 1 to 39 are
	// stored and return false; the 40th stores 0 and returns true, so the count starts afresh if
	// the fish is hit again.
	int hits = ReadNote<int>(server.account, HITS) + 1;
	server.account.notes.Set(HITS, hits % HITS_FOR_WANTED);
	return hits >= HITS_FOR_WANTED;
}

Json NewbieTasks::ClaimReward()
{
	const Task *task = Present(server.account);
	if(!task || GetProgress() < Cell(*task, "number"))
		return {};
	// The reward is read from the finished task before the index moves on.
	Json reward = RewardOf(*task);
	server.account.AddRewards(reward);
	server.account.notes.Set(TASK, 1 + int(task - TASKS));
	const Task *next = Present(server.account);
	const char *used = next ? Used(next->goal) : nullptr;
	// This must follow the new index, since it belongs to the next task. A skill used before
	// carries its 1 over, so a task asking for one use can be claimed straight away; otherwise the
	// count starts at 0.
	server.account.notes.Set(DONE, used ? ReadNote<int>(server.account, used) : 0);
	nextTask = Time::RealTime() + 1;
	return reward;
}
}
