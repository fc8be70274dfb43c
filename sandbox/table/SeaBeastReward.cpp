/*
 * Keeps what hunts owe the player in two places: the damage of a hunt under way, and the sum of
 * prizes not yet claimed. Add raises the sum and clears the damage, so no hunt is paid twice.
 */
#include "SeaBeastReward.h"

#include "UnpaidWins.h"
#include "sandbox/shared/ConfigTables.h"

using namespace std;

namespace Rivu {
namespace {
	// The player's damage in a hunt that has not ended.
	const SavedValue<int64_t> UNPAID_BEAST_DAMAGE{"unpaidBeastDamage"};
}

void SeaBeastReward::SaveDamage(Account &account, int64_t damage) { account.Write(UNPAID_BEAST_DAMAGE, damage); }

void SeaBeastReward::Add(Account &account, const SeaBeastPrizes::List &prizes)
{
	Account::Counts due = UnpaidWins::Of(account, UnpaidWins::BEAST_PRIZE);
	for(auto [item, count] : prizes) {
		if(count)
			due[item] += count;
	}
	UnpaidWins::Set(account, UnpaidWins::BEAST_PRIZE, due);
	account.Write(UNPAID_BEAST_DAMAGE, 0);
}

void SeaBeastReward::MailInterrupted(Sandbox &server, int64_t coinsToDrop)
{
	const int64_t damage = server.account.Read(UNPAID_BEAST_DAMAGE);
	if(!damage)
		return;
	// The rank after the last one with items pays coins only, 43 % of the damage: 1,000,000 gives
	// 430,000.
	SeaBeastPrizes::List prizes = SeaBeastPrizes::OfRank(server.account, SeaBeastPrizes::RANKS_WITH_ITEMS + 1, damage);
	prizes.push_back({CurrencyId::COINS, coinsToDrop});
	Add(server.account, prizes);
	UnpaidWins::MailToPlayer(server, UnpaidWins::BEAST_PRIZE);
}

Json SeaBeastReward::Claim(Account &account)
{
	// Has to be read before the sum is cleared below.
	Json rewards = Account::Rewards(UnpaidWins::Of(account, UnpaidWins::BEAST_PRIZE));
	account.AddRewards(rewards);
	UnpaidWins::Set(account, UnpaidWins::BEAST_PRIZE);
	return rewards;
}
}
