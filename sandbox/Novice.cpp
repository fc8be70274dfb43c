#include "Novice.h"

#include "ReadNote.h"

namespace Rivu {
namespace {
	constexpr const char *NOTE = "novice";
	// Targets from the third on are levels.
	constexpr int SPINS = 1, LAST = 5, TARGETS[] = {5, 3, 5, 10, 15, 20};
	constexpr int64_t COINS[] = {3000, 5000, 10000, 20000, 30000, 50000};

	struct State {
		int32_t states = 0, task = SPINS, done = 0;
		NOTED(states, task, done);
		void Save(Account &account) const { account.notes.Set(NOTE, Write()); }
	};
	State Load(const Account &account) { return ReadNote<State>(account, NOTE); }

	Json Task(const State &state)
	{
		return {{"task_id", state.task}, {"task_process", state.done}, {"task_target", TARGETS[state.task]}, {"is_end", 0},
			{"task_rewards", Account::Rewards({{Account::COINS, COINS[state.task]}})}};
	}

	int LevelsOf(const Account &account, int task)
	{
		return std::min(account.notes.At("slotsLevel").At("user_level").As<int>(), TARGETS[task]);
	}
}

void Novice::OnLogin(Account &account)
{
	State state = Load(account);
	account.notes.Set("slotNewUser",
		!account.notes.Has("newcomer") || state.task > LAST ? Json::Object()
															: Json{{"guide", {{"states", state.states}}}, {"task", Task(state)}});
}

bool Novice::IsQuestionOpen(const Account &account)
{
	return account.notes.Has("newcomer") && !Load(account).states && !ReadNote<int64_t>(account, "exp");
}

void Novice::CountSpins(Sandbox &server, int spins)
{
	State state = Load(server.account);
	if(!server.account.notes.Has("newcomer") || state.task > LAST)
		return;
	int done = state.task == SPINS ? std::min(state.done + spins, TARGETS[SPINS]) : LevelsOf(server.account, state.task);
	if(done == state.done)
		return;
	state.done = done;
	state.Save(server.account);
	Json task = Task(state);
	task.Set("action", "slot_new_user_task_update");
	server.Send("game", task);
}

bool Novice::PayTask(Sandbox &server)
{
	State state = Load(server.account);
	if(state.task > LAST || state.done < TARGETS[state.task])
		return false;
	server.account.Add(Account::COINS, COINS[state.task]);
	++state.task;
	state.done = state.task > LAST ? 0 : LevelsOf(server.account, state.task);
	state.Save(server.account);
	return true;
}
}
