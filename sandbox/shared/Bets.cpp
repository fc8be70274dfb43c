/*
 * Chooses bets for slot machines from the player's coins and the bet saved in the account.
 */
#include "Bets.h"

#include "client/core/GameRules.h"

namespace Rivu {
namespace {
	const SavedValue<int64_t> LAST_BET{"lastBet"};
}

int64_t Bets::Affordable(const Account &account, int64_t last)
{
	constexpr int BETS_IN_WALLET = 150;
	// A `last` of 0 means no bet yet and must not divide: 1,500,000 coins then give 10,000.
	return last && account.Coins() / last >= GameRules::MIN_SHOTS_LEFT ? last : account.Coins() / BETS_IN_WALLET;
}

int64_t Bets::LastAffordable(const Account &account) { return HighestUpTo(Affordable(account, account.Read(LAST_BET))); }

int64_t Bets::HighestUpTo(int64_t limit)
{
	int64_t bet = LOWEST;
	// A limit of 7000 gives 5000; one below LOWEST still gives LOWEST.
	for(int64_t decade = LOWEST; decade <= limit; decade *= 10) {
		for(int64_t step : {1, 2, 5}) {
			if(decade * step <= limit)
				bet = decade * step;
		}
	}
	return bet;
}

void Bets::Remember(Account &account, int64_t bet, int64_t lowest)
{
	if(bet > lowest || !account.Has(LAST_BET) || bet < account.Read(LAST_BET))
		account.Write(LAST_BET, bet);
}
}
