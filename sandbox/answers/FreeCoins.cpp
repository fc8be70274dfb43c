/*
 * Gives free coins after a wait, and lets repeated taking earn a throw of a die and a turn of a
 * wheel, which multiply the same base sum. Requests from the lobby and from a table go through the
 * same two functions. Both load the state from one note. Info changes nothing, while Take saves
 * the state before it adds the coins.
 */
#include "Artifacts.h"
#include "Notices.h"
#include "Random.h"

namespace Rivu {
namespace {
	constexpr const char *NOTE = "freeCoins";
	constexpr int64_t WAIT = 600, COINS = 5000;
	enum Way { MONEY = 1, DICE, WHEEL };
	constexpr int DICE_AFTER = 5, WHEEL_AFTER = 4, FACTORS[] = {2, 3, 4, 5, 10, 20};

	// When the next coins are due, and how often they were taken since the last die and wheel.
	struct State {
		int64_t due = 0;
		int32_t dice = 0, wheel = 0;
		void Read(const Json &in) { READ(in, due, dice, wheel); }
		void Keep(Books &books) const { books.notes.Set(NOTE, {{"due", due}, {"dice", dice}, {"wheel", wheel}}); }
	};
	State Of(const Books &books)
	{
		State state;
		// Without a note the defaults stay: due is 0, so a new player can take coins at once.
		if(Json note = books.notes.At(NOTE))
			ReadValue(note, state);
		return state;
	}

	Json Info(const Books &books, double now)
	{
		State state = Of(books);
		return {{"action", "get_free_coin_info"}, {"code", 0}, {"res", {{"wheel", {{"current", state.wheel}}}, {"dice", {{"current", state.dice}}},
			{"left_seconds", std::max(state.due - int64_t(now), int64_t(0))}, {"baseChip", COINS}}}};
	}

	Json Take(Books &books, double now, int way)
	{
		State state = Of(books);
		int factor = 1;
		Json reply{{"action", "get_free_coin_rewards"}, {"code", 1}, {"type", way}};
		if(way == MONEY && state.due <= int64_t(now)) {
			state.due = int64_t(now) + WAIT;
			// The counters stop at their limits because the branches below test for equality. A
			// sixth taking leaves dice at 5, so the die stays ready.
			state.dice = std::min(state.dice + 1, DICE_AFTER);
			state.wheel = std::min(state.wheel + 1, WHEEL_AFTER);
		}
		else if(way == DICE && state.dice == DICE_AFTER) {
			state.dice = 0;
			// The upper bound is excluded, so the factor is 1 to 6.
			factor = Random::Range(1, 7);
		}
		else if(way == WHEEL && state.wheel == WHEEL_AFTER) {
			state.wheel = 0;
			factor = FACTORS[Random::Range(0, int(std::size(FACTORS)))];
		}
		else
			return reply;
		// Refused requests have returned by now with code 1 and the state unsaved.
		state.Keep(books);
		int64_t coins = Artifacts::Reward(books, COINS * factor);
		books.Add(Books::COINS, coins);
		reply.Set("code", 0);
		reply.Set("res", {{"vipAdd", 0}, {"vip", 0}, {"baseChip", COINS}, {"factor", factor}, {"rewards", Json::Array({{{"name", "user:chip"}, {"count", coins}}})}});
		return reply;
	}
}

NOTICE("free_coin_lottery") { return Of(books).due <= int64_t(now); }
// At a table, too, it answers as the lobby's game.
ANSWER("game_get_free_coin_info") { Say("game", Info(books, Now())); }
ANSWER("table_call2_get_free_coin_info") { Say("game", Info(books, Now())); }
ANSWER("game_get_free_coin_rewards") { Say("game", Take(books, Now(), params.At("type").As<int>())); }
ANSWER("table_call2_get_free_coin_rewards") { Say("game", Take(books, Now(), params.At("type").As<int>())); }
}
