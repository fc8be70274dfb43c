/*
 * Keeps the wait for free coins and the two counters that lead to a die and a wheel. Claim changes
 * this progress and writes it to the note named by the rules, but only returns a factor and adds
 * no coins itself.
 */
#include "FreeCoinState.h"

#include "Levels.h"
#include "Random.h"

using namespace std;

namespace Rivu {
namespace {
	// The wheel's fields, and how often each of them comes.
	constexpr int FACTORS[] = {1, 2, 3, 4, 5, 10, 20, 40, 100};
	constexpr int WEIGHTS[] = {250, 400, 200, 80, 40, 20, 7, 2, 1};

	int TurnWheel()
	{
		// The weights add up to 1000, and the loop needs a number below that to end within the
		// table. With 700, the steps leave 450, 50 and -150, so field 2 with factor 3 comes.
		int luck = Random::Range(0, accumulate(begin(WEIGHTS), end(WEIGHTS), 0));
		int field = 0;
		while((luck -= WEIGHTS[field]) >= 0)
			++field;
		return FACTORS[field];
	}
}

FreeCoinState::FreeCoinState(const Account &account, const Rules &rules)
	: rules(rules), coins(Levels::FreeCoins(account)), progress(account.Read(rules.note))
{}

// A clock that once stood ahead prolongs no wait.
int64_t FreeCoinState::SecondsLeft(double now) const
{
	int64_t left = progress.due - int64_t(now);
	return left > rules.waitSeconds ? 0 : max(left, int64_t(0));
}

Json FreeCoinState::ToJson(double now) const
{
	return {
		{"wheel", {{"current", progress.wheel}, {"total", rules.giftsForWheel}}},
		{"dice", {{"current", progress.dice}, {"total", rules.giftsForDice}}},
		{"left_seconds", SecondsLeft(now)},
		{"baseChip", coins},
	};
}

int FreeCoinState::Claim(Account &account, double now, Way way)
{
	int factor = 0;
	if(way == COINS && !SecondsLeft(now)) {
		progress.due = int64_t(now) + rules.waitSeconds;
		// Both counters stop at their goal, so coins taken beyond it save up no second die or
		// wheel.
		progress.dice = min(progress.dice + 1, rules.giftsForDice);
		progress.wheel = min(progress.wheel + 1, rules.giftsForWheel);
		factor = 1;
	}
	else if(way == DICE && progress.dice >= rules.giftsForDice) {
		progress.dice = 0;
		factor = Random::Range(1, 7);
	}
	else if(way == WHEEL && progress.wheel >= rules.giftsForWheel) {
		progress.wheel = 0;
		factor = TurnWheel();
	}

	if(factor)
		account.Write(rules.note, progress);
	return factor;
}
}
