// The player's cannon: upgrades at the table and in the forge, skins, wings, and the gift that makes it stronger at once.
// All of it is kept in notes.
#include "Answer.h"
#include "Cashier.h"
#include "ConfigTables.h"
#include "GameRules.h"
#include "Random.h"
#include "ReadNote.h"
#include "Relics.h"
#include "ServerDay.h"
#include "Staging.h"
#include "TableServer.h"
#include "Timetable.h"
#include "Wings.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *CRYSTALS[][2] = {{Account::CRYSTAL_PURPLE, "purplecrystal"}, {Account::CRYSTAL_BLUE, "bluecrystal"},
		{Account::CRYSTAL_YELLOW, "yellowcrystal"}, {Account::CRYSTAL_RED, "redcrystal"}};

	int Level(const Account &account) { return account.notes.At("gunLevel").As<int>(); }

	// The result of a try in the forge; a failure gives some raw crystals back.
	Json Forge(Account &account, bool isSafe)
	{
		int level = Level(account), next = ConfigTables::ReadCell("ct_weapon_upgrade", "weapon_unlock", level);
		auto needs = [&](const char *column) { return ConfigTables::ReadCell("ct_weapon_upgrade", column, level); };
		if(!next)
			return {{"reason", level < GameRules::FIRST_FORGED_CANNON ? 6 : 5}};
		for(auto [item, column] : CRYSTALS)
			if(account.Count(item) < needs(column))
				return {{"reason", 2}};
		if(isSafe && account.Count(Account::CRYSTAL_RAW) < needs("eldstone"))
			return {{"reason", 3}};
		if(!account.Charge(Account::DIAMONDS, needs("diamond")))
			return {{"reason", 4}};
		for(auto [item, column] : CRYSTALS)
			account.Charge(item, needs(column));
		if(isSafe)
			account.Charge(Account::CRYSTAL_RAW, needs("eldstone"));
		bool isGood = isSafe ||
			Staging::Forging(account).value_or(Random::Range(0, 100) < ConfigTables::ReadCell("ct_weapon_forge", "rate", next));
		if(!isGood) {
			// After two failures there are enough for a safe try.
			int64_t back = (needs("eldstone") + 1) / 2;
			account.Add(Account::CRYSTAL_RAW, back);
			return {{"reason", 1}, {"spar", back}};
		}
		Worth::SetBestCannon(account, next);
		return {{"reason", 0}, {"spar", 0}, {"level", next}};
	}

	// 0 takes the wings off.
	Json Dress(Sandbox &server, int wingId)
	{
		bool isHis = !wingId || Wings::HasWings(server, wingId);
		server.account.notes.Set("dressWing", isHis ? wingId : 0);
		return {{"code", isHis ? 0 : 1}, {"userId", Account::USER}, {"wingID", wingId}};
	}

	// Packs that make the cannon stronger at once.
	using RewardCounts = array<pair<const char *, int64_t>, 3>;
	struct Gift {
		int level, weaponId, price;
		RewardCounts rewards;
	};
	constexpr Gift GIFTS[] = {
		{1, 2127, 980, {{{Account::COINS, 2'000'000}, {Account::FURY, 20}, {Account::FREEZE, 20}}}},
		{2, 2136, 1980, {{{Account::COINS, 5'000'000}, {Account::CRYSTAL_PURPLE, 50}, {Account::CRYSTAL_RAW, 100}}}},
		{3, 2147, 1980, {{{Account::COINS, 5'000'000}, {Account::CRYSTAL_PURPLE, 100}, {Account::CRYSTAL_RAW, 200}}}},
		{4, 2149, 1980, {{{Account::COINS, 5'000'000}, {Account::CRYSTAL_PURPLE, 150}, {Account::CRYSTAL_RAW, 300}}}},
	};

	// The pack for owners of strong cannons, as "game_weapon_privilege" tells it.
	constexpr struct {
		const char *product;
		int price;
		RewardCounts rewards;
	} PACK = {"QX28WH009810001", 980, {{{Account::CRYSTAL_PURPLE, 200}, {Account::CRYSTAL_RAW, 300}, {Account::COINS, 3'200'000}}}};

	// The pack is on offer once, from the first look into the forge on.
	constexpr const char *PACK_ENDS = "privilegePackEnds";
	constexpr int PACK_LASTS = 7200;

	// The content with the bonus of the player's relic, as it is shown and paid.
	Json Bought(const Account &account, const RewardCounts &rewards, int weaponId = 0)
	{
		Json all = Account::Rewards(rewards);
		for(Json reward : all.Items())
			if(reward.At("name").ToText() == Account::COINS)
				reward.Set("count",
					Relics::WithPurchaseBonus(account, Worth::PurchaseCoins(account, reward.At("count").As<int64_t>(), weaponId)));
		return all;
	}

	// A newcomer sees the dearest packs later.
	const Gift *NextGift(const Account &account, double now)
	{
		if(!Timetable::IsOpen(account, now, "cannon_pack"))
			return nullptr;
		auto gift = ranges::find_if(GIFTS, [&](const Gift &one) { return one.weaponId > Level(account); });
		return gift == end(GIFTS) ? nullptr : gift;
	}

	// The gift is on offer once, from the first message about it on.
	int64_t OfferEnd(const Account &account, const Gift &gift, double now)
	{
		constexpr int HOUR = 3600;
		bool isOffered = ReadNote<int>(account, "giftOffered") == gift.level;
		return isOffered ? ServerDay::OfferEnd(account, now, "giftEnds", HOUR) : int64_t(now) + HOUR;
	}

	int64_t StartOffer(Account &account, const Gift &gift, double now)
	{
		int64_t end = OfferEnd(account, gift, now);
		account.notes.Set("giftOffered", gift.level);
		account.notes.Set("giftEnds", end);
		return end;
	}

	// The price of its coins and upgrades without the pack.
	int64_t Singly(const Account &account, const Gift &gift)
	{
		int64_t diamonds = 0;
		for(int level = Level(account); level < gift.weaponId; ++level)
			diamonds += ConfigTables::ReadCell("ct_weapon_unlock", "unlock_cost", level);
		return Worth::PriceWithoutPack(account, Worth::PurchaseCoins(account, gift.rewards[0].second, gift.weaponId), diamonds, gift.price,
			gift.weaponId);
	}

	Text Product(const Gift &gift) { return "QX28_GIFT_LEVEL_UP_0" + to_string(gift.level); }

	// Skins come with a stronger cannon, with VIP levels, and as items.
	vector<int> Skins(const Account &account)
	{
		constexpr int FIRST_OF_VIP = 11, WON[] = {3, 4, GameRules::SKIN_OF_FIRST_PURCHASE, 108, 109, 110, 111, 113};
		vector<int> guns = account.notes.At("guns").As<vector<int>>();
		if(Level(account) >= GameRules::SECOND_SKIN_CANNON)
			guns.push_back(GameRules::SECOND_SKIN);
		for(int level = 0; level < account.notes.At("vipInfo").At("level").As<int>(); ++level)
			guns.push_back(FIRST_OF_VIP + level);
		for(int gun : WON)
			if(account.Count(Account::Item(ConfigTables::ReadCell("ct_paotai", "item_id", gun))))
				guns.push_back(gun);
		ranges::sort(guns);
		guns.erase(ranges::unique(guns).begin(), guns.end());
		return guns;
	}

	Json Skin(Account &account, int crgId)
	{
		vector<int> guns = Skins(account);
		bool isHis = ranges::find(guns, crgId) != guns.end();
		if(isHis)
			account.notes.Set("gunCrgId", crgId);
		return {{"userId", Account::USER}, {"reason", isHis ? 0 : 1}, {"crgId", crgId}};
	}
}

PREPARE("game_data")
{
	if(!server.account.notes.Has("rareGuns"))
		server.account.notes.Set("rareGuns", Json::Object());
}

// The next cannon costs diamonds and brings some coins.
ANSWER("table_call2_gup")
{
	int level = Level(account), cost = ConfigTables::ReadCell("ct_weapon_unlock", "unlock_cost", level),
		coins = ConfigTables::ReadCell("ct_weapon_unlock", "unlock_award", level);
	if(level >= GameRules::FIRST_FORGED_CANNON || !cost || !account.Charge(Account::DIAMONDS, cost))
		return Send("gup", {{"reason", 1}, {"seatId", Feature<TableServer>().seats.OwnSeat()}});
	account.Add(Account::COINS, coins);
	Worth::SetBestCannon(account, level + 1);
	Feature<TableServer>().GiveWeapon(level + 1, coins, cost);
}

ANSWER("game_wpForge") { Send("wpForge", Forge(account, params.At("spar").As<int>())); }
ANSWER("table_call2_wpForge") { Send("wpForge", Forge(account, params.At("spar").As<int>())); }

ANSWER("game_activeGunCrg") { Reply({{"userId", USER}, {"crgId", account.notes.At("gunCrgId")}, {"crgIds", Skins(account)}}); }
ANSWER("game_chgGunCrg") { Reply(Skin(account, params.At("crgId").As<int>())); }

ANSWER("table_call2_chgGunCrg")
{
	Json changed = Skin(account, params.At("crgId").As<int>());
	changed.Set("seatId", Feature<TableServer>().seats.OwnSeat());
	Send("chgGunCrg", changed);
}

ANSWER("game_dressWing") { Reply(Dress(server, params.At("wingID").As<int>())); }

ANSWER("table_call2_dressWing")
{
	Json worn = Dress(server, params.At("wingID").As<int>());
	worn.Set("action", "dressWing");
	Send("game", worn);
}

ANSWER("game_update_wing_info") { Reply({{"userId", USER}, {"udata", {{"wingsInfo", Wings::SecondsLeft(server)}}}}); }

// Abilities of strong cannons. TableSkills gives them.
ANSWER("game_weapon_privilege")
{
	constexpr pair<int, const char *> PRIVILEGES[] = {{GameRules::FIRST_FORGED_CANNON, "string_privilege1"},
		{GameRules::LONGER_FURY_CANNON, "string_privilege2"}, {GameRules::DAILY_SUMMON_CANNON, "string_privilege3"}};
	Json has = Json::Array(), lacks = Json::Array(), all = Json::Array();
	for(auto [weaponId, words] : PRIVILEGES) {
		(Level(account) >= weaponId ? has : lacks).Append(words);
		all.Append(words);
	}
	Json told{{"privilege_unlocked", has}, {"privilege_not_unlocked", lacks}, {"privilege_loop_show", all}};
	if(int64_t left = ServerDay::StartOffer(account, Now(), PACK_ENDS, PACK_LASTS) - int64_t(Now()); left > 0) {
		Json items = Json::Array();
		for(const Json &reward : Bought(account, PACK.rewards).Items())
			items.Append({{"itemId", reward.At("name")}, {"count", reward.At("count")}});
		told.Set("product_info",
			{{"product_items", items}, {"discount_display", "50%"}, {"countdown_sec", left}, {"exchange_count", PACK.price},
				{"product_id", PACK.product}});
	}
	Reply(told);
}

ANSWER("game_gift_level_up_get_info")
{
	const Gift *gift = NextGift(account, Now());
	int64_t ends = gift ? StartOffer(account, *gift, Now()) : 0;
	if(ends <= int64_t(Now()))
		return Reply({{"info", Json::Array()}});
	int64_t singly = Singly(account, *gift);
	Reply({{"info",
		Json::Array({{{"level", gift->level}, {"gun_id", gift->weaponId},
			{"gun_level", ConfigTables::ReadCell("ct_weapon", "multiple", gift->weaponId - 1)}, {"price_new", gift->price},
			{"price_old", singly}, {"product_id", Product(*gift)}, {"rebate", 100 - 100 * gift->price / singly},
			{"unlock_gun_level", gift->weaponId + 1}, {"endTime", ends}, {"rewards", Bought(account, gift->rewards, gift->weaponId)}}})}});
}

namespace {
	optional<Goods> Sell(Sandbox &server, const Text &prodId)
	{
		if(prodId == PACK.product && ReadNote<int64_t>(server.account, PACK_ENDS) > int64_t(server.Now()))
			return Goods{.price = PACK.price, .onDelivery = [&server] {
							 server.account.AddRewards(Bought(server.account, PACK.rewards));
							 server.account.notes.Set(PACK_ENDS, 0);
						 }};
		const Gift *gift = NextGift(server.account, server.Now());
		if(!gift || prodId != Product(*gift) || OfferEnd(server.account, *gift, server.Now()) <= int64_t(server.Now()))
			return {};
		return Goods{.price = gift->price, .onDelivery = [&server, gift] {
						 server.account.AddRewards(Bought(server.account, gift->rewards, gift->weaponId));
						 Worth::SetBestCannon(server.account, gift->weaponId);
						 if(server.Feature<TableServer>().IsSeated())
							 server.Feature<TableServer>().GiveWeapon(gift->weaponId, 0, 0);
					 }};
	}

	SELLER(Sell);
}
}
