#include "CashFlow.h"

#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Economy.h"

using namespace std;

namespace Rivu {
namespace {
	// The worth in coins. Diamonds, and things that diamonds buy, count as the coins that the shop has for the same money.
	double ValueOf(const Account &account, const Text &itemName, int64_t count)
	{
		constexpr int64_t COINS_PER_DIAMOND = 1000;
		constexpr double DIAMONDS_PER_CRYSTAL = 0.3;
		if(itemName == Account::COINS)
			return double(count);

		const double diamondValue = double(Economy::PurchaseCoins(account, COINS_PER_DIAMOND));
		if(itemName == Account::DIAMONDS)
			return double(count) * diamondValue;

		const int item = Account::ItemIdOf(itemName);
		if(!item)
			return 0;
		const double diamonds = ItemId::IsCrystal(item) ? DIAMONDS_PER_CRYSTAL : double(ConfigTables::DiamondPrice(item));
		return double(count) * max(diamonds * diamondValue, Economy::ValueOfItem(account, item));
	}
}

CashFlow::CashFlow(Sandbox &server)
	: server(server), recordedCoins(server.account.Coins()), recordedDiamonds(server.account.Count(Account::DIAMONDS))
{}

void CashFlow::BeginDay()
{
	today = Day();
	today.minCoins = server.account.Coins();
}

CashFlow::Day CashFlow::EndDay()
{
	for(auto &[request, value] : today.shotsByRequest)
		value /= double(Economy::ShotCost(server.account));
	return today;
}

void CashFlow::Record(const Text &source)
{
	const int64_t coins = server.account.Coins(), diamonds = server.account.Count(Account::DIAMONDS);
	if(const int64_t gain = coins - exchange(recordedCoins, coins))
		today.coinsBySource[source] += gain;
	if(const int64_t gain = diamonds - exchange(recordedDiamonds, diamonds))
		today.diamondsBySource[source] += gain;
	today.minCoins = min(today.minCoins, coins);
}

void CashFlow::RecordRequest(const Text &name, const Json &request)
{
	Record("by itself");
	map<Text, int64_t> before = server.account.ItemCounts();
	server.OnRequest(request);
	for(const auto &[itemName, count] : server.account.ItemCounts()) {
		if(count > before[itemName])
			today.shotsByRequest[name] += ValueOf(server.account, itemName, count - before[itemName]);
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
	tableBefore = stats;
}
}
