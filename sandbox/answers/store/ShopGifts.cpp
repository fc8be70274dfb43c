/*
 * Works out which gift is due from the player's day, and pays it once. The claim of the coins is
 * kept as a daily value, that of the pack as a mark in SoldPacks. What the client is shown and
 * what a claim checks come from the same HasFreeCoins and FreePack, so the two can't disagree.
 */
#include "ShopGifts.h"

#include "SoldPacks.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/Relics.h"

using namespace std;

namespace Rivu {
namespace {
	// The free pack has a row among the packs, though nobody sells it.
	constexpr int FREE_PACK = 12201;
	// Whether the free coins of a day were claimed.
	const SavedValue<bool> STORE_COINS_CLAIMED{"storeCoinsClaimed"};

	constexpr int CYCLE_DAYS = 4;
	constexpr int FREE_COINS_DAY = 1;
	constexpr int FREE_PACK_DAY = 3;

	bool IsTurnOf(const Account &account, double now, int dayOfCycle)
	{
		const optional<int> day = Timetable::PlayerDay(account, now);
		// Coins fall on days 5, 9 and 13, the pack on days 3, 7 and 11. Day 1 also leaves a
		// remainder of 1, so it has to be shut out by itself.
		return !day || (*day > 1 && *day % CYCLE_DAYS == dayOfCycle);
	}

	int64_t FreeCoins(const Account &account) { return Relics::WithRewardBonus(account, Economy::ScaledGift(account, 10'000)); }

	bool HasFreeCoins(const Account &account, double now)
	{
		return IsTurnOf(account, now, FREE_COINS_DAY) && !DailyValues::Read(account, now, STORE_COINS_CLAIMED);
	}

	int64_t SecondsToFreeCoins(const Account &account, double now)
	{
		// The search starts with tomorrow, as today's coins are claimed or not due. On day 3 it
		// stops at day 5 with days = 2: the rest of today and one full day.
		int64_t days = 1;
		while(!IsTurnOf(account, now + double(days * ServerDay::DAY_SECONDS), FREE_COINS_DAY))
			++days;
		return ServerDay::SecondsLeft(now) + (days - 1) * ServerDay::DAY_SECONDS;
	}
}

Json ShopGifts::FreeCoinsToJson(const Account &account, double now)
{
	const bool isFree = HasFreeCoins(account, now);
	// has_got is also 1 on days without free coins, not only after a claim.
	return {{"chip_nums", FreeCoins(account)}, {"has_got", int(!isFree)}, {"ttl", isFree ? 0 : SecondsToFreeCoins(account, now)}};
}

optional<PackCard> ShopGifts::FreePack(const Account &account, double now)
{
	const Obj<Config::ConfigShop> pack = Config::GetStoreConfig(FREE_PACK);
	if(!pack || !IsTurnOf(account, now, FREE_PACK_DAY))
		return {};

	const int64_t due = Relics::WithRewardBonus(account, Economy::ScaledGift(account, pack->number));
	// After the claim the stored amount wins over a newly scaled one, which may have changed
	// since.
	const int64_t coins = SoldPacks::PaidCoins(account, *pack, now).value_or(due);
	return PackCard{
		.picture = pack->goods_icon,
		.name = pack->goods_pizhu,
		.isDaily = pack->IsDaily(),
		.coins = coins,
		.items = Json::Array({{{"itemId", Account::NameOf(CurrencyId::COINS)}, {"count", coins}, {"special", 0}}}),
		.isSold = SoldPacks::Has(account, *pack, now),
	};
}

ANSWER("game_get_rewards_by_store_free_chip")
{
	if(!HasFreeCoins(account, Now()))
		return Refuse();
	DailyValues::Write(account, Now(), STORE_COINS_CLAIMED, true);
	account.Add(CurrencyId::COINS, FreeCoins(account));
	Reply(Json::Object());
}

// The dot of the free pack has no number.
RED_DOT("gift_store_", const Account &account, double now)
{
	const optional<PackCard> pack = ShopGifts::FreePack(account, now);
	return pack && !pack->isSold;
}

ANSWER("game_gift_store_free_get")
{
	const optional<PackCard> pack = ShopGifts::FreePack(account, Now());
	if(!pack || pack->isSold)
		return Refuse();
	// The row exists, or FreePack would have given no card. The mark must be set before the
	// shelves are asked for below, so that they show the pack as sold.
	SoldPacks::Add(account, *Config::GetStoreConfig(FREE_PACK), Now(), pack->coins);
	Json rewards = Account::Rewards({{CurrencyId::COINS, pack->coins}});
	account.AddRewards(rewards);
	// Sends the shelf without the free pack before the reward, so that it can't be claimed twice.
	server.Ask("game", "get_gift_store_shelves");
	Reply({{"rwd", rewards}});
}
}
