/*
 * Books the changes of a player's balances under the source that caused them, by comparing each
 * balance with the one last recorded. RecordRequest wraps a request in two calls of Record, and
 * RecordTable does the same kind of comparison with the figures of the player's seat. BeginDay
 * clears the day's sums but keeps the recorded balances.
 */
#include "CashFlow.h"

#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Economy.h"

using namespace std;

namespace Rivu {
namespace {
	// The worth in coins. Diamonds, and things that diamonds buy, count as the coins that the shop has for the same money.
	double ValueOf(const Account &account, int itemId, int64_t count)
	{
		constexpr int64_t COINS_PER_DIAMOND = 1000;
		constexpr double DIAMONDS_PER_CRYSTAL = 0.3;
		if(itemId == CurrencyId::COINS)
			return double(count);

		const double diamondValue = double(Economy::PurchaseCoins(account, COINS_PER_DIAMOND));
		if(itemId == CurrencyId::DIAMONDS)
			return double(count) * diamondValue;

		if(!Account::IsInBag(itemId))
			return 0;
		const double diamonds = ItemId::IsCrystal(itemId) ? DIAMONDS_PER_CRYSTAL : double(ConfigTables::DiamondPrice(itemId));
		// The higher of the two worths counts: at 2000 coins per diamond a crystal is worth at
		// least 600.
		return double(count) * max(diamonds * diamondValue, Economy::ValueOfItem(account, itemId));
	}
}

CashFlow::CashFlow(Sandbox &server)
	: server(server), recordedCoins(server.account.Coins()), recordedDiamonds(server.account.Count(CurrencyId::DIAMONDS))
{}

void CashFlow::BeginDay()
{
	today = Day();
	// Starting from 0 instead, the minimum would never show a positive balance.
	today.minCoins = server.account.Coins();
}

CashFlow::Day CashFlow::EndDay()
{
	// The worths are in coins until now. The division changes `today` itself, so a day may be
	// ended once only.
	for(auto &[request, value] : today.shotsByRequest)
		value /= double(Economy::ShotCost(server.account));
	return today;
}

void CashFlow::Record(const Text &source)
{
	const int64_t coins = server.account.Coins(), diamonds = server.account.Count(CurrencyId::DIAMONDS);
	// exchange() stores the new balance and returns the old one; without a change no entry is
	// made.
	if(const int64_t gain = coins - exchange(recordedCoins, coins))
		today.coinsBySource[source] += gain;
	if(const int64_t gain = diamonds - exchange(recordedDiamonds, diamonds))
		today.diamondsBySource[source] += gain;
	today.minCoins = min(today.minCoins, coins);
}

void CashFlow::RecordRequest(const Text &name, const Json &request)
{
	// Earlier changes are booked first, or the request would get the credit for them.
	Record("by itself");
	Account::Counts before = server.account.ItemCounts();
	server.OnRequest(request);
	// Only increases count here; what the request costs shows up in Record alone.
	for(const auto &[itemId, count] : server.account.ItemCounts()) {
		if(count > before[itemId])
			today.shotsByRequest[name] += ValueOf(server.account, itemId, count - before[itemId]);
	}
	Record(name);
}

void CashFlow::RecordTable()
{
	const TableSeats &seats = server.Feature<TableServer>().seats;
	const TableSeats::Stats &stats = seats.StatsOf(seats.OwnSeatId());
	today.tableCoinsBySource["staked"] -= stats.paid - tableBefore.paid;
	for(const auto &[source, coins] : stats.winsBySource)
		today.tableCoinsBySource[source] += coins - tableBefore.winsBySource[source];
	// Replaced last, since the differences above need the old figures.
	tableBefore = stats;
}
}
