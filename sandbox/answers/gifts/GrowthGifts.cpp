// Packs for new players: they are paid once, and each stronger cannon brings another part of them.
#include "client/core/RewardState.h"
#include "client/tables/Weapons.h"
#include "sandbox/Prices.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/Relics.h"

#include <ranges>

using namespace std;

namespace Rivu {
namespace {
	// One part of a pack. The default multiple of 0 belongs to the first level, where the purchase
	// counts instead of a cannon.
	struct Level {
		// The cannon that reaches the level.
		int cannonMultiple = 0;
		// The coins are a base sum that goes through PurchaseCoins. An item of 0 means that the
		// level gives coins alone.
		int coins = 0, item = 0, count = 0;
	};

	// Saved claims refer to the pack by its id and to its levels by their places in the vector. A
	// level put in between would shift the claims of the later ones, so new levels belong at the
	// end.
	struct Pack {
		int id, price;
		const char *name;
		vector<Level> levels;
	};

	// The first level is reached with the purchase.
	const vector<Pack> PACKS{
		{
			.id = 1,
			.price = 60,
			.name = "string_growthgift_small",
			.levels =
				{
					{.coins = 40'000},
					{.cannonMultiple = 100, .coins = 10'000, .item = ItemId::LOCK, .count = 5},
					{.cannonMultiple = 300, .coins = 15'000, .item = ItemId::FREEZE, .count = 5},
					{.cannonMultiple = 500, .coins = 20'000, .item = ItemId::SUMMON, .count = 10},
					{.cannonMultiple = 1000, .coins = 35'000, .item = ItemId::FURY, .count = 10},
				},
		},
		{
			.id = 2,
			.price = 300,
			.name = "string_growthgift_large",
			.levels =
				{
					{.coins = 300'000},
					{.cannonMultiple = 1000, .coins = 100'000, .item = ItemId::LOCK, .count = 20},
					{.cannonMultiple = 2000, .coins = 200'000, .item = ItemId::FREEZE, .count = 20},
					{.cannonMultiple = 3000, .coins = 400'000, .item = ItemId::FURY, .count = 30},
				},
		},
	};

	int64_t CoinsOf(const Account &account, const Level &level) { return Economy::PurchaseCoins(account, level.coins); }

	// The number beside the pack's name, in tens of thousands.
	int64_t ShownValue(const Account &account, const Pack &pack)
	{
		// The remainder is dropped once, after the levels are summed. The base sums of the small
		// pack make 120,000, which would show as 12, and those of the large one 1,000,000, or 100,
		// before PurchaseCoins changes them.
		constexpr int64_t COINS_PER_UNIT = 10'000;
		int64_t coins = 0;
		for(const Level &level : pack.levels)
			coins += CoinsOf(account, level);
		return coins / COINS_PER_UNIT;
	}

	// The presence of the pack's member marks the purchase, even when its list is empty. So {"1":
	// [0, 2]} means that the small pack is bought and its first and third levels are claimed.
	bool IsBought(const Account &account, const Pack &pack) { return account.Read(Saved::GROWTH_GIFTS).Has(to_string(pack.id)); }

	vector<int> ClaimedLevels(const Account &account, const Pack &pack)
	{
		vector<int> levels;
		ReadMember(account.Read(Saved::GROWTH_GIFTS), to_string(pack.id), levels);
		return levels;
	}

	// Replaces the whole list of this pack and keeps the other pack's. An empty list records a
	// purchase without claims.
	void SetClaimedLevels(Account &account, const Pack &pack, const vector<int> &levels)
	{
		Json claimed = account.Read(Saved::GROWTH_GIFTS);
		claimed.Set(to_string(pack.id), levels);
		account.Write(Saved::GROWTH_GIFTS, claimed);
	}

	using enum RewardState;

	// The index must be valid for the pack. From the second level on, the purchase is not looked
	// at, so READY can also come back for a pack that is not bought, and callers have to ask
	// IsBought as well.
	RewardState StateOf(const Account &account, const Pack &pack, int levelIndex)
	{
		if(ranges::count(ClaimedLevels(account, pack), levelIndex))
			return CLAIMED;
		// The account keeps the number of the cannon, while levels are given in multiples, so the
		// weapon table has to translate.
		const int bestMultiple = Config::weapons.At(account.Read(Saved::BEST_CANNON)).multiple;
		const bool isReached = levelIndex ? bestMultiple >= pack.levels[levelIndex].cannonMultiple : IsBought(account, pack);
		return isReached ? READY : CLOSED;
	}

	// The coins come from the caller, because the list shows them without the reward bonus and a
	// claim with it.
	Json ItemsToJson(const Level &level, int64_t coins)
	{
		Json items = Json::Array({{{"itemId", CurrencyId::COINS}, {"count", coins}}});
		if(level.item)
			items.Append({{"itemId", ItemId::ToServer(level.item)}, {"count", level.count}});
		return items;
	}

	// The pointer leads into the constant PACKS, so it stays valid. It is null for an unknown id.
	const Pack *PackOf(const Json &params)
	{
		auto found = ranges::find(PACKS, params.At("packageId").As<int>(), &Pack::id);
		return found == PACKS.end() ? nullptr : &*found;
	}
}

// Levels of bought packs that can be claimed.
RED_DOT("growth_gift", const Account &account, double)
{
	return ranges::any_of(PACKS, [&](const Pack &pack) {
		auto isReady = [&](int levelIndex) { return StateOf(account, pack, levelIndex) == READY; };
		// Without the question for the purchase, a strong cannon alone would light the dot for
		// packs that the player does not own.
		return IsBought(account, pack) && ranges::any_of(views::iota(0, int(pack.levels.size())), isReady);
	});
}

ANSWER("growth_gift_info")
{
	Json packs = Json::Object();
	if(!Timetable::IsOpen(account, Now(), "growth_gift"))
		return Reply({{"packages", packs}});

	for(const Pack &pack : PACKS) {
		Json levels = Json::Array();
		for(int i = 0; i < ssize(pack.levels); ++i) {
			const Level &level = pack.levels[i];
			// The levelId is the index that growth_gift_get expects back.
			levels.Append({
				{"levelId", i},
				{"multiple", level.cannonMultiple},
				{"stat", StateOf(account, pack, i)},
				{"items", ItemsToJson(level, CoinsOf(account, level))},
			});
		}

		packs.Set(to_string(pack.id),
			{
				{"packageId", pack.id},
				{"packageName", pack.name},
				{"price", pack.price},
				{"value", ShownValue(account, pack)},
				{"bought", IsBought(account, pack)},
				{"levels", levels},
			});
	}
	Reply({{"packages", packs}});
}

// An unknown pack has no price, and the answer below refuses it too.
PRICE("growth_gift_buy", Sandbox &, const Json &params)
{
	const Pack *pack = PackOf(params);
	return pack ? optional(pack->price) : nullopt;
}

ANSWER("growth_gift_buy")
{
	const Pack *pack = PackOf(params);
	// A second purchase must not get through: delivery writes an empty list, which would wipe the
	// claimed levels and make them claimable again.
	if(!pack || IsBought(account, *pack))
		return Refuse();

	// The lambda refers to the local pack pointer, so it has to run before this handler returns.
	auto deliver = [&] { SetClaimedLevels(account, *pack, {}); };
	const bool isSold = Feature<Cashier>().Buy({.price = pack->price, .onDelivery = deliver});
	Reply({{"code", Sandbox::ResultCode(isSold)}});
}

ANSWER("growth_gift_get")
{
	const Pack *pack = PackOf(params);
	const int levelIndex = params.At("levelId").As<int>();
	// The order matters: the pointer is checked before its use, and the sign before the cast,
	// which would turn -1 into a huge number. StateOf does not check the index itself.
	const bool isThere = pack && IsBought(account, *pack) && levelIndex >= 0 && size_t(levelIndex) < pack->levels.size();
	if(!isThere || StateOf(account, *pack, levelIndex) != READY)
		return Refuse();

	// The old claims have to be read first, since saving replaces the list.
	vector<int> claimed = ClaimedLevels(account, *pack);
	claimed.push_back(levelIndex);
	SetClaimedLevels(account, *pack, claimed);

	const Level &level = pack->levels[levelIndex];
	// The bonus is added to the coins but not to the item. The reply carries the same sum that is
	// booked, so it can be higher than the one in the list.
	const int64_t coins = Relics::WithRewardBonus(account, CoinsOf(account, level));
	account.Add(CurrencyId::COINS, coins);
	if(level.item)
		account.Add(level.item, level.count);
	Reply({{"rwd", ItemsToJson(level, coins)}});
}
}
