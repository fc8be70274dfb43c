#include "SeaBeastPrizes.h"

#include "client/core/Numbers.h"
#include "client/tables/Contests.h"
#include "client/tables/Items.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/WeaponCards.h"

using namespace std;

namespace Rivu {
namespace {
	using Prizes = SeaBeastPrizes::List;

	// The prizes of a rank in the game's table, with the laser that fits the player's cannon.
	Prizes TablePrizes(const Account &account, int rank)
	{
		Prizes prizes;
		for(auto [item, count] : Config::bigMonsterRewards.At(rank).Rewards())
			prizes.push_back({ItemId::IsLaser(item) ? WeaponCards::LaserForGift(account, item) : item, count});
		return prizes;
	}

	// The prizes of the rank as a gift, with `minCoins` or more.
	Prizes GiftOfRank(const Account &account, int rank, int64_t minCoins)
	{
		Prizes prizes = TablePrizes(account, rank);
		for(auto &[item, count] : prizes) {
			if(item == CurrencyId::COINS)
				count = max(count, minCoins);
		}
		return prizes;
	}

	Text IconOf(int item)
	{
		if(item == CurrencyId::COINS)
			return "icon_gold";
		return item == CurrencyId::DIAMONDS ? "icon_diamond" : Config::GetItem(item)->icon;
	}
}

SeaBeastPrizes::List SeaBeastPrizes::OfRank(const Account &account, int rank, int64_t damage)
{
	// The part of the player's damage that the prize of the last rank pays.
	constexpr double DAMAGE_SHARE = 0.43;
	// How much more each better rank pays.
	constexpr double SHARE_PER_RANK = 0.005;
	const int ranksAboveLast = max(RANKS_WITH_ITEMS + 1 - rank, 0);
	const int64_t coins = Numbers::RoundToSignificant(double(damage) * (DAMAGE_SHARE + SHARE_PER_RANK * ranksAboveLast), 3);
	if(rank > RANKS_WITH_ITEMS)
		return {{CurrencyId::COINS, coins}};

	List prizes = TablePrizes(account, rank);
	for(auto &[item, count] : prizes) {
		if(item == CurrencyId::COINS)
			count = coins;
	}
	return prizes;
}

SeaBeastPrizes::List SeaBeastPrizes::PromisedForRank(const Account &account, int rank)
{
	constexpr double GIFT_SHOTS = 5;
	const int64_t coins = Economy::GiftOfShots(account, GIFT_SHOTS);
	return rank > RANKS_WITH_ITEMS ? List{{CurrencyId::COINS, coins}} : GiftOfRank(account, rank, coins);
}

SeaBeastPrizes::List SeaBeastPrizes::OfLastBlow(const Account &account)
{
	constexpr double GIFT_SHOTS = 100;
	// The rank that has the same reward.
	constexpr int LAST_BLOW_RANK = 2;
	return GiftOfRank(account, LAST_BLOW_RANK, Economy::GiftOfShots(account, GIFT_SHOTS));
}

Json SeaBeastPrizes::ToJson(const List &prizes)
{
	Json list = Json::Array();
	for(auto [item, count] : prizes)
		list.Append({{"icon", IconOf(item)}, {"desc", Numbers::FormatShort(count)}, {"coins", item == CurrencyId::COINS ? count : 0}});
	return list;
}
}
