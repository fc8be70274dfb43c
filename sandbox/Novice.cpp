/*
 * Leads a newcomer through five tasks in a fixed order, the first counted in spins and the others
 * in levels, with coins for each. The progress note is the source, and OnLogin derives from it the
 * guide note that clients read; so OnStepShown and PayTask write the progress first and call
 * OnLogin after it. CountSpins moves the present task on and tells the client at once, and PayTask
 * books the reward and begins the next task.
 */
#include "Novice.h"

#include "Levels.h"

namespace Rivu {
namespace {
	constexpr int SPIN_TASK = 1, LAST_TASK = 5;
	// What each task asks for, by its number: spins, and from the third one on a level.
	constexpr int TARGETS[] = {5, 3, 5, 10, 15, 20};
	constexpr int64_t REWARD_COINS[] = {3000, 5000, 10000, 20000, 30000, 50000};

	// How much of the guide was shown, by the numbers that clients know.
	enum GuideState { NOTHING_SHOWN, QUESTION_SHOWN, ALL_SHOWN };

	struct GuideProgress {
		int32_t states = NOTHING_SHOWN;
		int32_t task = SPIN_TASK, done = 0;
		NOTED(states, task, done);
		bool IsOver() const { return task > LAST_TASK; }
	};
	const Note<GuideProgress> PROGRESS{"novice"};
	// The part of the guide that clients read.
	const Note<Json> GUIDE{"slotNewUser", Json::Object()};

	// Needs a guide that is not over: after the last task the number is 6, past the end of both
	// tables.
	Json TaskToJson(const GuideProgress &progress)
	{
		return {
			{"task_id", progress.task},
			{"task_process", progress.done},
			{"task_target", TARGETS[progress.task]},
			{"is_end", 0},
			{"task_rewards", Account::Rewards({{Account::COINS, REWARD_COINS[progress.task]}})},
		};
	}

	// Capped at the target: a player of level 7 has done 5 of 5 in task 2.
	int LevelsDone(const Account &account, int task) { return std::min(Levels::LevelOf(account), TARGETS[task]); }
}

void Novice::OnLogin(Account &account)
{
	const GuideProgress progress = account.Read(PROGRESS);
	Json guide = Json::Object();
	if(account.IsNewcomer() && !progress.IsOver())
		guide = {{"guide", {{"states", progress.states}}}, {"task", TaskToJson(progress)}};
	account.Write(GUIDE, guide);
}

bool Novice::IsQuestionOpen(const Account &account)
{
	return account.IsNewcomer() && account.Read(PROGRESS).states == NOTHING_SHOWN && !account.Read(Notes::SHOTS);
}

bool Novice::HasSpun(const Account &account) { return account.Read(PROGRESS).task > SPIN_TASK; }

void Novice::OnStepShown(Account &account, int step)
{
	constexpr int LAST_STEP = 3;
	GuideProgress progress = account.Read(PROGRESS);
	progress.states = step < LAST_STEP ? QUESTION_SHOWN : ALL_SHOWN;
	account.Write(PROGRESS, progress);
	OnLogin(account);
}

void Novice::CountSpins(Sandbox &server, int spins)
{
	GuideProgress progress = server.account.Read(PROGRESS);
	if(!server.account.IsNewcomer() || progress.IsOver())
		return;
	int done = LevelsDone(server.account, progress.task);
	// Only the first task adds up spins. With 2 done, 4 more give 3 of 3, and the rest is dropped.
	if(progress.task == SPIN_TASK)
		done = std::min(progress.done + spins, TARGETS[SPIN_TASK]);
	if(done == progress.done)
		return;
	progress.done = done;
	server.account.Write(PROGRESS, progress);
	Json task = TaskToJson(progress);
	task.Set("action", "slot_new_user_task_update");
	server.Send("game", task);
}

bool Novice::PayTask(Sandbox &server)
{
	Account &account = server.account;
	GuideProgress progress = account.Read(PROGRESS);
	if(progress.IsOver() || progress.done < TARGETS[progress.task])
		return false;
	account.Add(Account::COINS, REWARD_COINS[progress.task]);
	++progress.task;
	// Levels reached earlier count at once: at level 12, task 3 begins with 10 of 10 and can be
	// paid right away.
	progress.done = progress.IsOver() ? 0 : LevelsDone(account, progress.task);
	account.Write(PROGRESS, progress);
	OnLogin(account);
	return true;
}

Json Novice::TaskInfo(const Account &account) { return account.Read(GUIDE).At("task"); }
}
