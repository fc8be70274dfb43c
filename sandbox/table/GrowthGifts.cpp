/*
 * Sells packs of rewards that the player collects step by step as the cannon grows. A purchase
 * writes an empty list for the pack into the account's notes, and each collected level is appended
 * to it. That list is the only record: the red dot, the info answer and both requests derive from
 * it whether a pack is bought and which levels are open. A pack must be bought before any of its
 * levels can be collected.
 */
#include "Cashier.h"
#include "ConfigTables.h"
#include "RedDots.h"
#include "Relics.h"
#include "Timetable.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *NOTE = "growthGifts";

	struct Level {
		// `multiple` is the cannon strength the level needs, `coins` the amount before Worth
		// adjusts it, and `item` 0 means coins alone.
		int multiple, coins, item, count;
	};
	struct Pack {
		int id, price;
		const char *name;
		vector<Level> levels;
	};
	// The first level is paid with the purchase.
	const vector<Pack> PACKS{
		{1, 60, "string_growthgift_small",
			{{0, 40000, 0, 0}, {100, 10000, ItemId::LOCK, 5}, {300, 15000, ItemId::FREEZE, 5}, {500, 20000, ItemId::SUMMON, 10},
				{1000, 35000, ItemId::FURY, 10}}},
		{2, 300, "string_growthgift_large",
			{{0, 300000, 0, 0}, {1000, 100000, ItemId::LOCK, 20}, {2000, 200000, ItemId::FREEZE, 20}, {3000, 400000, ItemId::FURY, 30}}},
	};

	int64_t Coins(const Account &account, const Level &level) { return Worth::PurchaseCoins(account, level.coins); }

	// The number beside the pack's name, in tens of thousands.
	int64_t Value(const Account &account, const Pack &pack)
	{
		constexpr int64_t UNIT = 10'000;
		// The division comes after the sum, so parts below 10,000 still add up. With unadjusted
		// coins the small pack gives 40,000 + 10,000 + 15,000 + 20,000 + 35,000 = 120,000, shown
		// as 12.
		return accumulate(pack.levels.begin(), pack.levels.end(), int64_t(0), [&](int64_t sum, const Level &level) {
			return sum + Coins(account, level);
		}) / UNIT;
	}

	// Collected levels, by packs; a pack with an entry was bought.
	Json Collected(const Account &account, int pack)
	{
		// A pack just bought has an empty list, so callers count on an empty array being true and
		// a default Json being false.
		return account.notes.At(NOTE) ? account.notes.At(NOTE).At(to_string(pack)) : Json();
	}

	void Note(Account &account, int pack, const Json &levels)
	{
		Json all = account.notes.At(NOTE) ? account.notes.At(NOTE).Clone() : Json::Object();
		all.Set(to_string(pack), levels);
		account.notes.Set(NOTE, all);
	}

	// Gives 2 for a collected level, 1 for one that is ready and 0 for one still out of reach.
	// Level 0 is ready once the pack is bought. Higher levels compare the cannon alone, so callers
	// that pay or count must check the purchase themselves.
	int Stat(const Account &account, const Pack &pack, int level)
	{
		Json collected = Collected(account, pack.id);
		if(collected)
			for(const Json &one : collected.Items())
				if(one.As<int>() == level)
					return 2;
		int32_t cannon = 0;
		ReadMember(account.notes, "gunLevel", cannon);
		return level ? ConfigTables::ReadCell("ct_weapon", "multiple", cannon) >= pack.levels[size_t(level)].multiple : bool(collected);
	}

	// The coins are passed in because the offer shows them without the relic bonus, while the
	// reply to a collection includes it.
	Json Items(const Level &level, int64_t coins)
	{
		Json items = Json::Array({{{"itemId", Money::COINS}, {"count", coins}}});
		if(level.item)
			items.Append({{"itemId", ItemId::SERVER + level.item}, {"count", level.count}});
		return items;
	}

	const Pack *PackOf(const Json &params)
	{
		auto found = ranges::find(PACKS, params.At("packageId").As<int>(), &Pack::id);
		return found == PACKS.end() ? nullptr : &*found;
	}
}

// Levels of bought packs that can be collected.
RED_DOT("growth_gift")
{
	int ready = 0;
	for(const Pack &pack : PACKS)
		for(int level = 0; Collected(account, pack.id) && level < int(pack.levels.size()); ++level)
			ready += Stat(account, pack, level) == 1;
	return ready;
}

ANSWER("growth_gift_info")
{
	Json packs = Json::Object();
	for(const Pack &pack : Timetable::IsOpen(account, Now(), "growth_gift") ? PACKS : vector<Pack>()) {
		Json levels = Json::Array();
		for(int i = 0; i < int(pack.levels.size()); ++i)
			levels.Append({{"levelId", i}, {"multiple", pack.levels[size_t(i)].multiple}, {"stat", Stat(account, pack, i)},
				{"items", Items(pack.levels[size_t(i)], Coins(account, pack.levels[size_t(i)]))}});
		packs.Set(to_string(pack.id),
			{{"packageId", pack.id}, {"packageName", pack.name}, {"price", pack.price}, {"value", Value(account, pack)},
				{"bought", bool(Collected(account, pack.id))}, {"levels", levels}});
	}
	Reply({{"packages", packs}});
}

ANSWER("growth_gift_buy")
{
	const Pack *pack = PackOf(params);
	// The checks stop before Buy, so a pack that is already owned starts no second purchase. The
	// callback refers to locals of this handler and must therefore have run when Buy returns.
	if(!pack || Collected(account, pack->id) ||
		!Feature<Cashier>().Buy({.price = pack->price, .onDelivery = [&] { Note(account, pack->id, Json::Array()); }}))
		return Reply({{"code", 1}});
	Reply({{"code", 0}});
}

ANSWER("growth_gift_get")
{
	const Pack *pack = PackOf(params);
	int level = params.At("levelId").As<int>();
	// The range check has to precede Stat, which indexes the levels unchecked. With a cannon of
	// multiple 300, levels 0 to 2 of the small pack pass and level 3, which needs 500, is refused.
	if(!pack || !Collected(account, pack->id) || level < 0 || size_t(level) >= pack->levels.size() || Stat(account, *pack, level) != 1)
		return Reply({{"code", 1}});
	Json collected = Collected(account, pack->id).Clone();
	collected.Append(level);
	Note(account, pack->id, collected);
	const Level &paid = pack->levels[size_t(level)];
	int64_t coins = Relics::WithRewardBonus(account, Coins(account, paid));
	account.Add(Account::COINS, coins);
	if(paid.item)
		account.Add(Account::Item(paid.item), paid.count);
	Reply({{"rwd", Items(paid, coins)}});
}
}
