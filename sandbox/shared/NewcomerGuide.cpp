/*
 * Leads a newcomer through five paid tasks, the first for spins and the others for levels, with
 * the whole progress in one saved value. CountSpins raises the progress and tells the client,
 * PayTask checks it, pays and moves on, and GuideToJson gives clients the current task. After the
 * last payment the task number is 6 and fits no row of the table, so callers ask IsOver before
 * they use CurrentTask.
 */
#include "NewcomerGuide.h"

#include "Levels.h"
#include "sandbox/Answer.h"
#include "sandbox/DataFiller.h"

namespace Rivu {
namespace {
	struct Task {
		int target;
		int64_t rewardCoins;
	};

	// The first one asks for spins, the others for a level.
	constexpr Task TASKS[] = {
		{3, 5000},
		{5, 10000},
		{10, 20000},
		{15, 30000},
		{20, 50000},
	};
	// Tasks are numbered from 1.
	constexpr int SPIN_TASK = 1, LAST_TASK = int(std::size(TASKS));

	// How much of the guide was shown, by the numbers that clients know.
	enum GuideState : int { NOTHING_SHOWN, QUESTION_SHOWN, ALL_SHOWN };

	struct GuideProgress {
		GuideState shown = NOTHING_SHOWN;
		int task = SPIN_TASK, done = 0;
		SAVED(shown, task, done);
		bool IsOver() const { return task > LAST_TASK; }
		// Needs IsOver to be false: task 5 reads TASKS[4], and task 6 would read past the end.
		const Task &CurrentTask() const { return TASKS[task - 1]; }
	};
	const SavedValue<GuideProgress> GUIDE_PROGRESS{"guideProgress"};

	Json TaskToJson(const GuideProgress &progress)
	{
		return {
			{"task_id", progress.task},
			{"task_process", progress.done},
			{"task_target", progress.CurrentTask().target},
			{"is_end", 0},
			{"task_rewards", Account::Rewards({{CurrencyId::COINS, progress.CurrentTask().rewardCoins}})},
		};
	}

	// Capped at the target, so level 12 counts as 10 for the task that asks for 10.
	int LevelsDone(const Account &account, const Task &task) { return std::min(Levels::LevelOf(account), task.target); }

	// The guide in the form that clients read; empty for a player without one.
	Json GuideToJson(const Account &account)
	{
		const GuideProgress progress = account.Read(GUIDE_PROGRESS);
		if(!account.IsNewcomer() || progress.IsOver())
			return Json::Object();
		return {{"guide", {{"states", progress.shown}}}, {"task", TaskToJson(progress)}};
	}
}

// Levels rise at the fish tables, too, where nothing counts for the guide.
PREPARE("game_data", Sandbox &server)
{
	GuideProgress progress = server.account.Read(GUIDE_PROGRESS);
	// The spin task is left out, since LevelsDone would overwrite the counted spins with a level.
	if(!server.account.IsNewcomer() || progress.IsOver() || progress.task == SPIN_TASK)
		return;
	progress.done = LevelsDone(server.account, progress.CurrentTask());
	server.account.Write(GUIDE_PROGRESS, progress);
}

DATA_VALUE("slotNewUser", const Account &account, double) { return GuideToJson(account); }

bool NewcomerGuide::IsQuestionOpen(const Account &account)
{
	// Saved shots close the question, too, even if no step was ever marked as shown.
	return account.IsNewcomer() && account.Read(GUIDE_PROGRESS).shown == NOTHING_SHOWN && !account.Read(Saved::SHOTS);
}

bool NewcomerGuide::HasSpun(const Account &account) { return account.Read(GUIDE_PROGRESS).task > SPIN_TASK; }

void NewcomerGuide::MarkStepShown(Account &account, int step)
{
	constexpr int LAST_STEP = 3;
	GuideProgress progress = account.Read(GUIDE_PROGRESS);
	progress.shown = step < LAST_STEP ? QUESTION_SHOWN : ALL_SHOWN;
	account.Write(GUIDE_PROGRESS, progress);
}

void NewcomerGuide::CountSpins(Sandbox &server, int spins)
{
	GuideProgress progress = server.account.Read(GUIDE_PROGRESS);
	if(!server.account.IsNewcomer() || progress.IsOver())
		return;

	const Task &task = progress.CurrentTask();
	const bool isForSpins = progress.task == SPIN_TASK;
	// Spins add up to the target at most: 2 done and 5 more give 3. A level task ignores `spins`
	// and reads the level afresh.
	const int done = isForSpins ? std::min(progress.done + spins, task.target) : LevelsDone(server.account, task);
	// A finished task that waits for its payment stops here, so further spins neither save nor
	// send anything.
	if(done == progress.done)
		return;

	progress.done = done;
	server.account.Write(GUIDE_PROGRESS, progress);
	Json news = TaskToJson(progress);
	news.Set("action", "slot_new_user_task_update");
	server.Send("game", news);
}

bool NewcomerGuide::PayTask(Sandbox &server)
{
	Account &account = server.account;
	GuideProgress progress = account.Read(GUIDE_PROGRESS);
	if(progress.IsOver() || progress.done < progress.CurrentTask().target)
		return false;
	// Must come before the task number rises, or the next task's coins would be paid.
	account.Add(CurrencyId::COINS, progress.CurrentTask().rewardCoins);
	++progress.task;
	// Levels reached earlier count at once: at level 12 the task for level 10 begins as 10 of 10
	// and can be paid right away.
	progress.done = progress.IsOver() ? 0 : LevelsDone(account, progress.CurrentTask());
	account.Write(GUIDE_PROGRESS, progress);
	return true;
}

Json NewcomerGuide::TaskInfo(const Account &account) { return GuideToJson(account).At("task"); }
}
