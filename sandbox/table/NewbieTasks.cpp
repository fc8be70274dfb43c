#include "NewbieTasks.h"

using namespace std;

namespace Rivu {
namespace {
	// How many he has behind him, and how far he is with the next one.
	constexpr const char *TASK = "newbieTask", *DONE = "newbieDone";

	struct Task {
		NewbieTasks::Goal goal;
		const char *name, *icon;
		int number;
		const char *reward;
		int count;
		const char *rewardIcon;
	};
	constexpr Task TASKS[] = {
		{NewbieTasks::SHOOT, "string_xinshourenwu1", "icon_gold", 20, Books::COINS, 5000, "icon_gold"},
		{NewbieTasks::CATCH, "string_xinshourenwu2", "icon_gold", 10, Books::COINS, 10000, "icon_gold"},
		{NewbieTasks::LOCK, "使用锁定", "icon_lock", 1, "item:13101", 3, "icon_lock"},
		{NewbieTasks::FREEZE, "使用冰冻", "icon_frozen", 1, "item:13102", 3, "icon_frozen"},
		{NewbieTasks::CATCH_BOMB_CRAB, "string_xinshourenwu8", "newbie_task_bomb", 1, Books::DIAMONDS, 50, "icon_diamond"}};

	const Task *Present(const Books &books)
	{
		int32_t number = 0;
		ReadMember(books.notes, false, TASK, number);
		return number >= 0 && number < int(size(TASKS)) ? &TASKS[number] : nullptr;
	}
	Json RewardOf(const Task &task) { return Json::Array({{{"name", task.reward}, {"count", task.count}}}); }
}

int NewbieTasks::Done() const
{
	int32_t done = 0;
	ReadMember(server.books.notes, false, DONE, done);
	return done;
}

void NewbieTasks::Begin()
{
	if(server.books.notes.Has(DONE))
		Tell();
}

void NewbieTasks::Count(Goal goal)
{
	const Task *task = Present(server.books);
	if(!task || server.books.notes.Has("calm"))
		return;
	bool counts = task->goal == goal && Done() < task->number;
	if(!counts && server.books.notes.Has(DONE))
		return;
	server.books.notes.Set(DONE, Done() + counts);
	Tell();
}

void NewbieTasks::Tell(double later)
{
	const Task *task = Present(server.books);
	if(!task || server.books.notes.Has("calm"))
		return;
	Json info{{"target", task->name}, {"missionId", 1 + int(task - TASKS)}, {"number", task->number}, {"progress", Done()}, {"target_icon", task->icon},
		{"isFinish", int(Done() >= task->number)}, {"isRewarded", 0}, {"reward", RewardOf(*task)}, {"reward_icon", task->rewardIcon}};
	server.Say({{"cmd", "newUserTaskInfo"}, {"result", {{"code", 0}, {"new_user_task_can_show", true}, {"new_user_task_info", info}}}}, later);
}

Json NewbieTasks::Take()
{
	const Task *task = Present(server.books);
	if(!task || Done() < task->number)
		return {};
	server.books.Add(task->reward, task->count);
	server.books.notes.Set(TASK, 1 + int(task - TASKS));
	server.books.notes.Set(DONE, 0);
	Tell(1);
	return RewardOf(*task);
}
}
