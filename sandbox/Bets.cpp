/*
 * Picks a bet from the last one noted and the coins at hand, rounded down to 1, 2 or 5 with zeros.
 */
#include "Bets.h"

#include "GameRules.h"
#include "ReadNote.h"

namespace Rivu {
namespace {
	constexpr const char *PLAYED_BET = "playedBet";
}

int64_t Bets::Affordable(const Account &account, int64_t last)
{
	constexpr int BETS_IN_PURSE = 150;
	// A last bet of 0 must not reach the division. 3,000,000 coins then give 20,000.
	return last && account.Coins() / last >= GameRules::MIN_SHOTS_LEFT ? last : account.Coins() / BETS_IN_PURSE;
}

int64_t Bets::Last(const Account &account) { return HighestUpTo(Affordable(account, ReadNote<int64_t>(account, PLAYED_BET))); }

int64_t Bets::HighestUpTo(int64_t most)
{
	// 30,000 gives 20,000; less than LOWEST still gives LOWEST.
	int64_t bet = LOWEST;
	for(int64_t decade = LOWEST; decade <= most; decade *= 10)
		for(int64_t step : {1, 2, 5})
			if(decade * step <= most)
				bet = decade * step;
	return bet;
}

void Bets::Remember(Account &account, int64_t bet, int64_t lowest)
{
	// Without a note INT64_MAX takes its place, so the first bet is noted even at the lowest.
	if(bet > lowest || bet < ReadNote(account, PLAYED_BET, INT64_MAX))
		account.notes.Set(PLAYED_BET, bet);
}
}
