// The packs that make the player's cannon stronger at once, and the one that the forge offers to owners of strong cannons.
#include "TableServer.h"
#include "client/core/CannonLevel.h"
#include "client/tables/Weapons.h"
#include "engine/core/DateTime.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/TimedOffer.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Relics.h"

using namespace std;

namespace Rivu {
namespace {
	int BestCannon(const Account &account) { return account.Read(Saved::BEST_CANNON); }

	using PackRewards = vector<Account::Reward>;

	// What the forge needs, and coins: so many crystals of each colour, and twice as many raw ones. Windows show the first three, with one
	// picture for all colours.
	PackRewards ForForge(int64_t coins, int crystals)
	{
		return {
			{CurrencyId::COINS, coins},
			{ItemId::CRYSTAL_PURPLE, crystals},
			{ItemId::CRYSTAL_RAW, 2 * crystals},
			{ItemId::CRYSTAL_BLUE, crystals},
			{ItemId::CRYSTAL_YELLOW, crystals},
			{ItemId::CRYSTAL_RED, crystals},
		};
	}

	// A pack with a stronger cannon. Messages call it a gift.
	struct CannonPack {
		int level, weaponId, price;
		PackRewards rewards;
	};
	const CannonPack CANNON_PACKS[] = {
		{
			.level = 1,
			.weaponId = CannonLevel::X3000,
			.price = 980,
			.rewards = {{CurrencyId::COINS, 2'000'000}, {ItemId::FURY, 20}, {ItemId::FREEZE, 20}},
		},
		{
			.level = 2,
			.weaponId = CannonLevel::X10000,
			.price = 1980,
			.rewards = ForForge(5'000'000, 50),
		},
		{
			.level = 3,
			.weaponId = CannonLevel::X50000,
			.price = 1980,
			.rewards = ForForge(5'000'000, 100),
		},
		{
			.level = 4,
			.weaponId = CannonLevel::X100000,
			.price = 1980,
			.rewards = ForForge(5'000'000, 150),
		},
	};

	// The pack that the forge offers to owners of strong cannons.
	const struct {
		const char *product;
		int price;
		PackRewards rewards;
	} FORGE_PACK = {
		.product = "QX28WH009810001",
		.price = 980,
		.rewards = {{ItemId::CRYSTAL_PURPLE, 200}, {ItemId::CRYSTAL_RAW, 300}, {CurrencyId::COINS, 3'200'000}},
	};

	// The pack is on offer once, from the first look into the forge on.
	constexpr int FORGE_PACK_SECONDS = 2 * DateTime::HOUR_SECONDS;

	// The content of a pack as it is shown and paid: with the bonus of the player's relic.
	Json WithBonus(const Account &account, const PackRewards &rewards, int weaponId = 0)
	{
		PackRewards all = rewards;
		for(Account::Reward &reward : all) {
			if(reward.IsCoins())
				reward.count = Relics::WithPurchaseBonus(account, Economy::PurchaseCoins(account, reward.count, weaponId));
		}
		return Account::Rewards(all);
	}

	// A newcomer sees the dearest packs later.
	const CannonPack *NextCannonPack(const Account &account, double now)
	{
		if(!Timetable::IsOpen(account, now, "cannon_pack"))
			return nullptr;
		auto pack = ranges::find_if(CANNON_PACKS, [&](const CannonPack &other) { return other.weaponId > BestCannon(account); });
		return pack == end(CANNON_PACKS) ? nullptr : pack;
	}

	// When the offer of this pack ends. It begins with the first message about it, and comes only once.
	int64_t OfferEnd(const Account &account, const CannonPack &pack, double now)
	{
		constexpr int OFFER_SECONDS = DateTime::HOUR_SECONDS;
		if(account.Read(Saved::OFFERED_CANNON_PACK) != pack.level)
			return int64_t(now) + OFFER_SECONDS;
		return TimedOffer::EndTime(account, now, Saved::CANNON_PACK_ENDS, OFFER_SECONDS);
	}

	int64_t StartOffer(Account &account, const CannonPack &pack, double now)
	{
		const int64_t end = OfferEnd(account, pack, now);
		account.Write(Saved::OFFERED_CANNON_PACK, pack.level);
		account.Write(Saved::CANNON_PACK_ENDS, end);
		return end;
	}

	// What the pack's coins and upgrades cost by themselves.
	int64_t PriceWithoutPack(const Account &account, const CannonPack &pack)
	{
		const int64_t diamonds = Config::GetUpgradeDiamonds(BestCannon(account), pack.weaponId);
		const int64_t coins = Economy::PurchaseCoins(account, pack.rewards[0].count, pack.weaponId);
		return Economy::PriceWithoutPack(account, coins, diamonds, pack.price, pack.weaponId);
	}

	Text ProductOf(const CannonPack &pack) { return "QX28_GIFT_LEVEL_UP_0" + to_string(pack.level); }

	// The cashier adds the bonus of the relic.
	Goods ForgePackGoods(Account &account)
	{
		Goods pack{.price = FORGE_PACK.price, .onDelivery = [&account] { account.Write(Saved::FORGE_PACK_ENDS, 0); }};
		for(const Account::Reward &reward : FORGE_PACK.rewards)
			pack.content[reward.itemId] = reward.IsCoins() ? Economy::PurchaseCoins(account, reward.count) : reward.count;
		return pack;
	}

	void DeliverCannonPack(Sandbox &server, const CannonPack &pack)
	{
		server.account.AddRewards(WithBonus(server.account, pack.rewards, pack.weaponId));
		Economy::SetBestCannon(server.account, pack.weaponId);
		if(server.Feature<TableServer>().IsSeated())
			server.Feature<TableServer>().EquipNewCannon(pack.weaponId);
	}

	optional<Goods> DescribeGoods(Sandbox &server, const Text &prodId)
	{
		const int64_t now = server.NowSeconds();
		if(prodId == FORGE_PACK.product && server.account.Read(Saved::FORGE_PACK_ENDS) > now)
			return ForgePackGoods(server.account);
		const CannonPack *pack = NextCannonPack(server.account, server.Now());
		if(!pack || prodId != ProductOf(*pack) || OfferEnd(server.account, *pack, server.Now()) <= now)
			return {};
		return Goods{.price = pack->price, .onDelivery = [&server, pack] { DeliverCannonPack(server, *pack); }};
	}

	SELLER(DescribeGoods);
}

// Lists the abilities of strong cannons, which TableSkills gives, and offers the pack of the forge.
ANSWER("game_weapon_privilege")
{
	constexpr pair<int, const char *> PRIVILEGES[] = {
		{CannonLevel::WITH_FORGE, "string_privilege1"},
		{CannonLevel::WITH_LONGER_FURY, "string_privilege2"},
		{CannonLevel::WITH_DAILY_SUMMON, "string_privilege3"},
	};

	Json has = Json::Array();
	Json lacks = Json::Array();
	Json all = Json::Array();
	for(auto [weaponId, words] : PRIVILEGES) {
		(BestCannon(account) >= weaponId ? has : lacks).Append(words);
		all.Append(words);
	}

	Json answer{{"privilege_unlocked", has}, {"privilege_not_unlocked", lacks}, {"privilege_loop_show", all}};
	if(int64_t secondsLeft = TimedOffer::Start(account, Now(), Saved::FORGE_PACK_ENDS, FORGE_PACK_SECONDS) - NowSeconds();
		secondsLeft > 0) {
		Json items = Json::Array();
		for(const Json &reward : WithBonus(account, FORGE_PACK.rewards).Items())
			items.Append({{"itemId", reward.At("name")}, {"count", reward.At("count")}});
		answer.Set("product_info",
			{
				{"product_items", items},
				{"discount_display", "50%"},
				{"countdown_sec", secondsLeft},
				{"exchange_count", FORGE_PACK.price},
				{"product_id", FORGE_PACK.product},
			});
	}
	Reply(answer);
}

ANSWER("game_gift_level_up_get_info")
{
	const CannonPack *pack = NextCannonPack(account, Now());
	const int64_t endTime = pack ? StartOffer(account, *pack, Now()) : 0;
	if(endTime <= NowSeconds())
		return Reply({{"info", Json::Array()}});

	const int64_t usualPrice = PriceWithoutPack(account, *pack);
	const Json info{
		{"level", pack->level},
		{"gun_id", pack->weaponId},
		{"gun_level", Config::weapons.At(pack->weaponId - 1).multiple},
		{"price_new", pack->price},
		{"price_old", usualPrice},
		{"product_id", ProductOf(*pack)},
		{"rebate", 100 - 100 * pack->price / usualPrice},
		{"unlock_gun_level", pack->weaponId + 1},
		{"endTime", endTime},
		{"rewards", WithBonus(account, pack->rewards, pack->weaponId)},
	};
	Reply({{"info", Json::Array({info})}});
}
}
