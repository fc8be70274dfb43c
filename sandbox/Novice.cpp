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
		void Read(const Json &in) { READ(in, states, task, done); }
		void Keep(Books &books) const { books.notes.Set(NOTE, {{"states", states}, {"task", task}, {"done", done}}); }
	};
	State Of(const Books &books) { return ReadNote<State>(books, NOTE); }

	Json Task(const State &state)
	{
		return {{"task_id", state.task}, {"task_process", state.done}, {"task_target", TARGETS[state.task]}, {"is_end", 0},
			{"task_rewards", Books::Rewards({{Books::COINS, COINS[state.task]}})}};
	}
	int LevelsOf(const Books &books, int task) { return std::min(books.notes.At("slotsLevel").At("user_level").As<int>(), TARGETS[task]); }
}

void Novice::Greet(Books &books)
{
	State state = Of(books);
	books.notes.Set("slotNewUser",
		!books.notes.Has("newcomer") || state.task > LAST ? Json::Object()
														  : Json{{"guide", {{"states", state.states}}}, {"task", Task(state)}});
}

bool Novice::IsAsked(const Books &books) { return books.notes.Has("newcomer") && !Of(books).states && !ReadNote<int64_t>(books, "exp"); }

void Novice::Count(Sandbox &server, int spins)
{
	State state = Of(server.books);
	if(!server.books.notes.Has("newcomer") || state.task > LAST)
		return;
	int done = state.task == SPINS ? std::min(state.done + spins, TARGETS[SPINS]) : LevelsOf(server.books, state.task);
	if(done == state.done)
		return;
	state.done = done;
	state.Keep(server.books);
	Json task = Task(state);
	task.Set("action", "slot_new_user_task_update");
	server.Say("game", task);
}

bool Novice::Reward(Sandbox &server)
{
	State state = Of(server.books);
	if(state.task > LAST || state.done < TARGETS[state.task])
		return false;
	server.books.Add(Books::COINS, COINS[state.task]);
	++state.task;
	state.done = state.task > LAST ? 0 : LevelsOf(server.books, state.task);
	state.Keep(server.books);
	return true;
}
}
