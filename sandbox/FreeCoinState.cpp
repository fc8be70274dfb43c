#include "FreeCoinState.h"

#include "Levels.h"
#include "Random.h"

using namespace std;

namespace Rivu {
namespace {
	enum Way { MONEY = 1, DICE, WHEEL };
	constexpr int FACTORS[] = {1, 2, 3, 4, 5, 10, 20, 40, 100}, ODDS[] = {250, 400, 200, 80, 40, 20, 7, 2, 1};

	int Turn()
	{
		int luck = Random::Range(0, accumulate(begin(ODDS), end(ODDS), 0)), place = 0;
		while((luck -= ODDS[place]) >= 0)
			++place;
		return FACTORS[place];
	}
}

FreeCoinState::FreeCoinState(const Account &account, const Rules &rules) : rules(rules), coins(Levels::FreeCoins(account))
{
	if(Json note = account.notes.At(rules.note))
		ReadValue(note, *this);
}

// A clock that once stood ahead prolongs no wait.
int64_t FreeCoinState::SecondsLeft(double now) const
{
	int64_t left = due - int64_t(now);
	return left > rules.wait ? 0 : max(left, int64_t(0));
}

Json FreeCoinState::ToJson(double now) const
{
	return {{"wheel", {{"current", wheel}, {"total", rules.wheelAfter}}}, {"dice", {{"current", dice}, {"total", rules.diceAfter}}},
		{"left_seconds", SecondsLeft(now)}, {"baseChip", coins}};
}

int FreeCoinState::Claim(Account &account, double now, int way)
{
	int factor = 0;
	if(way == MONEY && !SecondsLeft(now)) {
		due = int64_t(now) + rules.wait;
		dice = min(dice + 1, rules.diceAfter);
		wheel = min(wheel + 1, rules.wheelAfter);
		factor = 1;
	}
	else if(way == DICE && dice >= rules.diceAfter) {
		dice = 0;
		factor = Random::Range(1, 7);
	}
	else if(way == WHEEL && wheel >= rules.wheelAfter) {
		wheel = 0;
		factor = Turn();
	}
	if(factor)
		account.notes.Set(rules.note, {{"due", due}, {"dice", dice}, {"wheel", wheel}});
	return factor;
}
}
