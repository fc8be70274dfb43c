// The free coins of the slots hall: some after each wait, a die after a few of these, and a wheel after a few more.
#include "Answer.h"
#include "Random.h"

using namespace std;

namespace Rivu {
namespace {
	// The waits and counts live in one note of the account, which State reads and Keep writes back
	// whole.
	constexpr const char *NOTE = "slotsFreeCoins";
	constexpr int64_t WAIT = 1800, COINS = 5000;
	// FACTORS and ODDS belong together by index, so both need the same length. The odds add up to
	// 100, which makes each one a percentage: factor 2 comes up in 24 of 100 turns, factor 100 in
	// one.
	constexpr int DICE_AFTER = 3, WHEEL_AFTER = 5, FACTORS[] = {1, 2, 3, 4, 5, 10, 20, 40, 100}, ODDS[] = {20, 24, 20, 14, 10, 7, 3, 1, 1};
	enum Way { MONEY = 1, DICE, WHEEL };

	struct State {
		// Without a note, due stays 0, so a new player's first coins are ready at once.
		int64_t due = 0;
		int32_t dice = 0, wheel = 0;
		void Read(const Json &in) { READ(in, due, dice, wheel); }
		void Keep(Books &books) const { books.notes.Set(NOTE, {{"due", due}, {"dice", dice}, {"wheel", wheel}}); }
	};
	State Of(const Books &books)
	{
		State state;
		if(Json note = books.notes.At(NOTE))
			ReadValue(note, state);
		return state;
	}

	int Wheel()
	{
		// Takes the odds off a random number until it falls below 0. With 50, it goes to 30, 6 and
		// -14, which stops at place 2, factor 3.
		int luck = Random::Range(0, accumulate(begin(ODDS), end(ODDS), 0)), place = 0;
		while((luck -= ODDS[place]) >= 0)
			++place;
		return FACTORS[place];
	}
}

ANSWER("game_slot_get_free_coin_info")
{
	State state = Of(books);
	Reply({{"userId", USER}, {"res", {{"wheel", {{"current", state.wheel}, {"total", WHEEL_AFTER}}}, {"dice", {{"current", state.dice}, {"total", DICE_AFTER}}},
		{"left_seconds", max(state.due - int64_t(Now()), int64_t(0))}, {"baseChip", COINS}}}});
}

ANSWER("game_slot_get_free_coin_rewards")
{
	State state = Of(books);
	int way = params.At("type").As<int>(), factor = 1;
	if(way == MONEY && state.due <= int64_t(Now())) {
		// The next wait runs from this claim, so waits do not pile up while the player is away.
		state.due = int64_t(Now()) + WAIT;
		// The cap keeps a full count at exactly DICE_AFTER until the die is thrown, as the test
		// for equality below needs.
		state.dice = min(state.dice + 1, DICE_AFTER);
		state.wheel = min(state.wheel + 1, WHEEL_AFTER);
	}
	else if(way == DICE && state.dice == DICE_AFTER) {
		state.dice = 0;
		factor = Random::Range(1, 7);
	}
	else if(way == WHEEL && state.wheel == WHEEL_AFTER) {
		state.wheel = 0;
		factor = Wheel();
	}
	else
		return Reply({{"userId", USER}, {"code", 1}, {"type", way}});
	// Only a paid claim gets here. A refused one has returned and leaves the note as it was.
	state.Keep(books);
	int vip = books.notes.At("vipInfo").At("level").As<int>();
	// Each VIP level adds a twentieth. With factor 3 and level 2, that is 15,000 coins and 1,500
	// extra.
	int64_t extra = COINS * factor * vip / 20, coins = COINS * factor + extra;
	books.Add(Books::COINS, coins);
	Reply({{"userId", USER}, {"type", way}, {"res", {{"vipAdd", extra}, {"vip", vip}, {"baseChip", COINS}, {"factor", factor}, {"rewards", Json::Array({{{"name", Books::COINS}, {"count", coins}}})}}}});
}
}
