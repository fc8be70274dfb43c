/*
 * Keeps the rules and counters of a quest that goes from a wheel through tutorial tasks to a row
 * of machine stages, and writes its state for messages. FitToTasks must run on a loaded quest
 * first, since later calls index the saved vectors by the tables here. CountSpin fills the
 * counters up to their targets; ClaimTutorialTask and EndStage move the quest on, both through
 * BeginStage. Coins are paid from the amounts that UpdatePrizes stored last, so the player gets
 * what was shown.
 */
#include "FortuneQuestProgress.h"

#include "engine/core/DateTime.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/MachineNumber.h"

using namespace std;

namespace Rivu {
namespace {
	// The number of the first stage in messages.
	constexpr int FIRST_STAGE_ID = 101;

	struct Task {
		SpinTask counts;
		int64_t target;

		// The messages' name for the things that the task counts.
		Text Name() const
		{
			static const map<SpinTask, const char *> NAMES{
				{SpinTask::SPINS, "spin"},
				{SpinTask::WINS, "win"},
				{SpinTask::BET_COINS, "bet"},
				{SpinTask::WON_COINS, "gain"},
				{SpinTask::FEATURES, "feature"},
			};
			return NAMES.at(counts);
		}
	};

	struct Stage {
		// The machine to play.
		int game;
		vector<Task> tasks;
		int64_t coins, diamonds;
	};
	const vector<Stage> STAGES{
		{
			.game = MachineNumber::LION_GOLD,
			.tasks = {{SpinTask::SPINS, 8}, {SpinTask::WINS, 3}},
			.coins = 100'000,
			.diamonds = 20,
		},
		{
			.game = MachineNumber::DRAGON_DRUM,
			.tasks = {{SpinTask::SPINS, 10}, {SpinTask::BET_COINS, 60'000}, {SpinTask::WINS, 3}},
			.coins = 200'000,
			.diamonds = 50,
		},
		{
			.game = MachineNumber::DRAGON_DANCE,
			.tasks = {{SpinTask::WINS, 2}, {SpinTask::FEATURES, 1}},
			.coins = 500'000,
			.diamonds = 100,
		},
	};

	// A small task that shows how to play, and the coins for it.
	struct TutorialRule {
		Task task;
		int64_t coins;
	};
	const vector<TutorialRule> TUTORIAL_TASKS{
		{.task = {SpinTask::SPINS, 3}, .coins = 10'000}, {.task = {SpinTask::WINS, 2}, .coins = 20'000}};
}

void FortuneQuestProgress::FitToTasks()
{
	tutorial.resize(TUTORIAL_TASKS.size());
	// The stage is clamped before `done` is sized, because that size is the stage's number of
	// tasks. Entries that are added start at zero.
	stage = clamp(stage, 0, int(STAGES.size()) - 1);
	done.resize(STAGES[stage].tasks.size());
	chestCoins.resize(STAGES.size());
}

void FortuneQuestProgress::UpdatePrizes(const Account &account)
{
	// Just the coins are scaled; a chest's diamonds stay as in the table.
	wheelCoins = Economy::ScaledGift(account, WHEEL_COINS);
	for(size_t i = 0; i < TUTORIAL_TASKS.size(); ++i)
		tutorial[i].coins = Economy::ScaledGift(account, TUTORIAL_TASKS[i].coins);
	for(size_t i = 0; i < STAGES.size(); ++i)
		chestCoins[i] = Economy::ScaledGift(account, STAGES[i].coins);
}

bool FortuneQuestProgress::CountSpin(const SpinReport &spin)
{
	if(phase == TUTORIAL) {
		// The small tasks follow each other.
		const auto current = ranges::find(tutorial, false, &TutorialTask::isPaid);
		// A full task stays current until it is paid, so further spins do not count for the next
		// one yet.
		if(current != tutorial.end()) {
			const Task &task = TUTORIAL_TASKS[size_t(current - tutorial.begin())].task;
			current->done = min(current->done + spin.CountFor(task.counts), task.target);
		}
		return true;
	}

	// Spins at another machine, or after the stage's tasks are full, change nothing, so the caller
	// need not save or send.
	if(phase != MACHINES || spin.gameId != STAGES[stage].game || IsStageDone())
		return false;
	const vector<Task> &tasks = STAGES[stage].tasks;
	// The cap lets IsStageDone test for equality: with 55,000 of 60,000 coins bet, a bet of 10,000
	// gives 60,000.
	for(size_t i = 0; i < tasks.size(); ++i)
		done[i] = min(done[i] + spin.CountFor(tasks[i].counts), tasks[i].target);
	return true;
}

optional<int64_t> FortuneQuestProgress::ClaimTutorialTask(int index, int64_t now)
{
	constexpr int64_t MACHINES_SECONDS = 3 * DateTime::DAY_SECONDS;
	// The index follows from a number in the client's message, so it can be out of range.
	if(phase != TUTORIAL || index < 0 || index >= ssize(TUTORIAL_TASKS))
		return {};
	TutorialTask &task = tutorial[index];
	if(task.isPaid || task.done < TUTORIAL_TASKS[index].task.target)
		return {};

	task.isPaid = true;
	if(ranges::all_of(tutorial, &TutorialTask::isPaid)) {
		phase = MACHINES;
		endTime = now + MACHINES_SECONDS;
		BeginStage(0);
	}
	return task.coins;
}

int FortuneQuestProgress::StageId() const { return FIRST_STAGE_ID + stage; }

bool FortuneQuestProgress::IsStageDone() const
{
	// Equality is enough because CountSpin never passes a target. The lists must also be equally
	// long, which FitToTasks and BeginStage ensure.
	const vector<Task> &tasks = STAGES[stage].tasks;
	return ranges::equal(tasks, done, {}, &Task::target);
}

Json FortuneQuestProgress::ChestOf(int stageIndex) const
{
	return Account::Rewards({{CurrencyId::COINS, chestCoins[stageIndex]}, {CurrencyId::DIAMONDS, STAGES[stageIndex].diamonds}});
}

void FortuneQuestProgress::EndStage()
{
	// After the last stage its index stays, so it remains valid for STAGES; the phase alone tells
	// that the quest is over.
	if(stage + 1 < ssize(STAGES))
		BeginStage(stage + 1);
	else
		phase = OVER;
}

Json FortuneQuestProgress::TutorialToJson() const
{
	Json list = Json::Array();
	for(size_t i = 0; i < TUTORIAL_TASKS.size(); ++i) {
		list.Append({
			{"desc", TUTORIAL_TASKS[i].task.Name()},
			{"task_id", i + 1},
			{"process", tutorial[i].done},
			{"target", TUTORIAL_TASKS[i].task.target},
			{"is_got", int(tutorial[i].isPaid)},
			{"rewards", Account::Rewards({{CurrencyId::COINS, tutorial[i].coins}})},
		});
	}

	return list;
}

Json FortuneQuestProgress::StagesToJson(int64_t now) const
{
	Json list = Json::Array();
	for(int i = 0; i < ssize(STAGES); ++i) {
		list.Append({
			{"game_id", STAGES[i].game},
			{"q_id", FIRST_STAGE_ID + i},
			{"stage", StateOf(i)},
			{"tasks", TasksToJson(i)},
			{"rewards", ChestOf(i)},
		});
	}
	return {{"ttl", max<int64_t>(endTime - now, 0)}, {"task_list", list}};
}

void FortuneQuestProgress::BeginStage(int next)
{
	stage = next;
	// Stages differ in their number of tasks, so this sets the size as well as the zeros.
	done.assign(STAGES[stage].tasks.size(), 0);
}

int FortuneQuestProgress::StateOf(int stageIndex) const
{
	enum { LOCKED, RUNNING, READY, CLAIMED };
	// Without the test of the phase, a claimed last stage would still show as READY, since its
	// counters stay full.
	if(stageIndex < stage || phase == OVER)
		return CLAIMED;
	if(stageIndex > stage)
		return LOCKED;
	return IsStageDone() ? READY : RUNNING;
}

Json FortuneQuestProgress::TasksToJson(int stageIndex) const
{
	const vector<Task> &tasks = STAGES[stageIndex].tasks;
	Json list = Json::Array();
	for(size_t i = 0; i < tasks.size(); ++i) {
		// Counters exist for the current stage alone: earlier stages show full tasks, later ones
		// show zero.
		int64_t doneOfTask = stageIndex < stage ? tasks[i].target : 0;
		if(stageIndex == stage)
			doneOfTask = done[i];
		list.Append({{"type", tasks[i].Name()}, {"target", tasks[i].target}, {"process", doneOfTask}});
	}
	return list;
}
}
