// The fish shop: coins and diamonds for coupons, coupons for money, and packs that are sold for a while or once a day.
#include "Answer.h"
#include "CannonId.h"
#include "Cashier.h"
#include "ConfigTables.h"
#include "Items.h"
#include "Numbers.h"
#include "Offers.h"
#include "Products.h"
#include "RedDots.h"
#include "Relics.h"
#include "ServerDay.h"
#include "Staging.h"
#include "Timetable.h"
#include "Vip.h"
#include "Wings.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	using enum Config::ConfigShop::Shelf;
	constexpr int WELCOME_PACK = 12101;
	constexpr int DAILY_GIFT = 12201;
	constexpr int CRYSTAL_PACK = 12205;
	constexpr int64_t WELCOME_SECONDS = 2 * DateTime::HOUR_SECONDS;
	// The coins that sold packs have paid, under the names of MarkOf. Accounts of older versions have a 1 there.
	const Note<Json> SOLD_PACKS{"packs", Json::Object()};
	// Whether the free coins of a day were taken.
	const Note<bool> FREE_COINS_TAKEN{"free_chip"};

	const char *NameOfShelf(int shelf)
	{
		if(shelf == COINS)
			return "string_jinbi";
		return shelf == DIAMONDS ? "string_zuanshi" : "string_dianquan";
	}

	// The product that sells these goods. Both tables list the goods of a shelf in the same order.
	Text IdOf(const Config::ConfigShop &row)
	{
		if(row.shop_type == PACKS)
			return row.goods_id == DAILY_GIFT ? "" : "QX28TEXGIFTSTORE" + to_string(row.goods_id);

		size_t place = 0;
		for(int32_t id : Config::storeConfigs.rows.Keys()) {
			if(id == row.goods_id)
				break;
			if(Config::GetStoreConfig(id)->shop_type == row.shop_type)
				++place;
		}

		vector<Text> products;
		for(const Text &id : Config::products.rows.Keys()) {
			if(Config::GetProduct(id)->displayName == NameOfShelf(row.shop_type))
				products.push_back(id);
		}
		return place < products.size() ? products[place] : "";
	}

	// The shelf's rows, the cheapest one first.
	vector<Obj<Config::ConfigShop>> RowsOf(int shelf)
	{
		vector<Obj<Config::ConfigShop>> rows;
		for(int32_t id : Config::storeConfigs.rows.Keys()) {
			if(Obj<Config::ConfigShop> row = Config::GetStoreConfig(id); row->shop_type == shelf)
				rows.push_back(row);
		}
		ranges::stable_sort(rows, {}, [](const Obj<Config::ConfigShop> &row) { return row->price; });
		return rows;
	}

	int64_t CountWithBonus(const Config::ConfigShop &row) { return int64_t(llround(double(row.number) * (1 + row.percent))); }
	int64_t CoinsOf(const Account &account, const Config::ConfigShop &row) { return Worth::PurchaseCoins(account, CountWithBonus(row)); }

	int64_t CoinsOfPack(const Account &account, const Config::ConfigShop &pack)
	{
		if(pack.goods_id == DAILY_GIFT)
			return Relics::WithRewardBonus(account, Worth::ScaledGift(account, int64_t(pack.number)));
		const int64_t onShelf = llround(Worth::AmountForCoupons(COINS, pack.price * GameRules::COUPONS_PER_DOLLAR));
		// `percent` is what the pack adds to the coins that the shelf sells for the same price.
		return llround(double(Worth::PurchaseCoins(account, onShelf)) * (1 + pack.percent));
	}

	// During the feast purchases of coins bring cookies.
	int CookiesOf(const Sandbox &server, const Config::ConfigShop &row)
	{
		return Timetable::IsOpen(server.account, server.Now(), "theme_exchange") ? 1 + int(row.price) / 100 : 0;
	}

	// The content of a pack without its coins.
	Json PackItems(const Account &account, const Config::ConfigShop &row)
	{
		constexpr int VIOLET_PACK = 12102;
		constexpr int BLUE_PACK = 12103;
		constexpr int DOLLARS_PER_LASER = 6;
		constexpr double SHELF_SHARE = 0.5;

		if(row.goods_id == CRYSTAL_PACK) {
			return {
				{Account::CRYSTAL_PURPLE, 50},
				{Account::CRYSTAL_BLUE, 50},
				{Account::CRYSTAL_YELLOW, 50},
				{Account::CRYSTAL_RED, 50},
			};
		}

		// Packs have half of the shelf's diamonds for their price, beside coins and lasers.
		const int64_t diamonds = llround(Worth::AmountForCoupons(DIAMONDS, row.price * GameRules::COUPONS_PER_DOLLAR) * SHELF_SHARE);
		const Text laser = Account::Item(Worth::LaserCardForSale(account));
		Json itemCounts{{Account::DIAMONDS, diamonds}, {laser, max(1, int(row.price) / DOLLARS_PER_LASER)}};

		// The larger packs have a cannon.
		if(row.goods_id == VIOLET_PACK)
			itemCounts.Set(Account::VIOLET_WAVE, 1);
		if(row.goods_id == BLUE_PACK)
			itemCounts.Set(Account::BLUE_TIDE, 1);
		return itemCounts;
	}

	// The welcome pack is sold for a while from the first look on. Packs with a cannon stay, for it is sold nowhere else.
	int WelcomeSecondsLeft(const Account &account, double now)
	{
		const int64_t end = ServerDay::OfferEnd(account, now, Notes::WELCOME_PACK_ENDS, WELCOME_SECONDS);
		return int(max<int64_t>(end - int64_t(now), 0));
	}

	// The mark of a sold pack: once in a life, or once a day.
	Text MarkOf(const Config::ConfigShop &row, double now)
	{
		return to_string(row.goods_id) + (row.purchaseLimite == "perDay" ? "." + to_string(ServerDay::DayNumber(now)) : "");
	}

	// From the third day on the shop gives something every second day: free coins and a free pack take turns. Players who did not begin
	// here as newcomers get both each day.
	constexpr int CYCLE_DAYS = 4;
	constexpr int FREE_COINS_DAY = 1;
	constexpr int FREE_PACK_DAY = 3;

	bool IsTurnOf(const Account &account, double now, int dayOfCycle)
	{
		const int day = Timetable::PlayerDay(account, now);
		return !day || (day > 1 && day % CYCLE_DAYS == dayOfCycle);
	}

	bool IsSoldOut(const Account &account, const Config::ConfigShop &row, double now)
	{
		const bool isGiftOfAnotherDay = row.goods_id == DAILY_GIFT && !IsTurnOf(account, now, FREE_PACK_DAY);
		return isGiftOfAnotherDay || account.Read(SOLD_PACKS).Has(MarkOf(row, now));
	}

	// Notes the paid coins, so that a sold pack goes on showing them.
	void MarkSold(Account &account, const Config::ConfigShop &row, double now)
	{
		Json packs = account.Read(SOLD_PACKS);
		packs.Set(MarkOf(row, now), CoinsOfPack(account, row));
		account.Write(SOLD_PACKS, packs);
	}

	// None for a pack that was not sold, or by an older version.
	optional<int64_t> PaidCoinsOfPack(const Account &account, const Config::ConfigShop &row, double now)
	{
		int64_t coins = 0;
		ReadMember(account.Read(SOLD_PACKS), MarkOf(row, now), coins);
		return coins > 1 ? optional(coins) : nullopt;
	}

	Goods CoinGoods(const Sandbox &server, const Config::ConfigShop &row)
	{
		Json content{{Account::COINS, CoinsOf(server.account, row)}};
		if(int count = CookiesOf(server, row))
			content.Set(Account::COOKIE, count);
		return {.price = int64_t(row.price), .content = content};
	}

	Goods DiamondGoods(const Config::ConfigShop &row)
	{
		return {.price = int64_t(row.price), .content = {{Account::DIAMONDS, CountWithBonus(row)}}};
	}

	Goods CouponGoods(Sandbox &server, const Config::ConfigShop &row)
	{
		const int64_t dollars = int64_t(row.price);
		auto countForVip = [&server, dollars] { Vip::AddPurchase(server, dollars); };
		return {
			.price = dollars,
			.currency = Goods::MONEY,
			.content = {{Account::COUPONS, CountWithBonus(row)}},
			.onDelivery = countForVip,
		};
	}

	// What a pack sells; none when it is sold out or its time is over.
	optional<Goods> PackGoods(Sandbox &server, const Obj<Config::ConfigShop> &row)
	{
		Account &account = server.account;
		const bool isExpired = row->goods_id == WELCOME_PACK && !WelcomeSecondsLeft(account, server.Now());
		if(isExpired || IsSoldOut(account, *row, server.Now()))
			return {};
		Json content{{Account::COINS, CoinsOfPack(account, *row)}};
		content.Merge(PackItems(account, *row));
		auto deliver = [&server, row, content] {
			MarkSold(server.account, *row, server.Now());
			Worth::MarkBoughtCards(server.account, content);
		};
		return Goods{.price = int64_t(row->price) * GameRules::COUPONS_PER_DOLLAR, .content = content, .onDelivery = deliver};
	}

	Obj<Config::ConfigShop> RowOf(const Text &prodId)
	{
		if(!prodId.empty()) {
			for(int shelf : {COINS, DIAMONDS, COUPONS, PACKS}) {
				for(Obj<Config::ConfigShop> row : RowsOf(shelf)) {
					if(IdOf(*row) == prodId)
						return row;
				}
			}
		}
		return nullptr;
	}

	optional<Goods> DescribeGoods(Sandbox &server, const Text &prodId)
	{
		Obj<Config::ConfigShop> row = RowOf(prodId);
		if(!row)
			return {};
		switch(row->shop_type) {
			case COINS: return CoinGoods(server, *row);
			case DIAMONDS: return DiamondGoods(*row);
			case COUPONS: return CouponGoods(server, *row);
			default: return PackGoods(server, row);
		}
	}

	SELLER(DescribeGoods);

	// The client reads the price out of the middle of the id.
	struct MedalGoods {
		const char *id;
		int item;
		// The price in medals.
		int price;
		int count;
		// The box with these wings, which are sold once.
		int box = 0;
		bool IsSold(const Account &account) const { return box && Wings::OwnsForever(account, box); }
		int Item(const Account &account) const { return item == ItemId::LASER1 ? Worth::LaserCardForGift(account) : item; }
		int64_t Count(const Account &account) const { return item == Money::COINS ? Worth::ScaledGift(account, count) : count; }
	};
	constexpr MedalGoods MEDAL_SHELF[] = {
		{.id = "MEDALX10X01", .item = Money::COINS, .price = 10, .count = 20'000},
		{.id = "MEDALX20X02", .item = ItemId::LOCK, .price = 20, .count = 5},
		{.id = "MEDALX30X03", .item = ItemId::FURY, .price = 30, .count = 3},
		{.id = "MEDALX50X04", .item = Money::DIAMONDS, .price = 50, .count = 100},
		{.id = "MEDALX80X05", .item = ItemId::FREEZE, .price = 80, .count = 20},
		{.id = "MEDALX200X06", .item = ItemId::LASER1, .price = 200, .count = 5},
		{.id = "MEDALX300X07", .item = ItemId::WING_LIGHT, .price = 300, .count = Wings::PERMANENT_HOURS, .box = ItemId::WINGBOX_LIGHT},
		{.id = "MEDALX400X08", .item = ItemId::WINGBOX_BUTTERFLY, .price = 400, .count = 1, .box = ItemId::WINGBOX_BUTTERFLY},
	};

	Json MedalShelfToJson(const Account &account)
	{
		Json items = Json::Array();
		for(const MedalGoods &goods : MEDAL_SHELF) {
			if(!goods.IsSold(account)) {
				items.Append({
					{"id", goods.id},
					{"innerId", 0},
					{"displayName", Config::items.Get(goods.Item(account), &Config::Item::itemName)},
					{"pic", ""},
					{"items", Json::Array({{{"itemId", ConfigTables::RewardName(goods.Item(account))}, {"count", goods.Count(account)}}})},
				});
			}
		}

		return items;
	}

	optional<Goods> DescribeMedalGoods(Sandbox &server, const Text &prodId)
	{
		for(const MedalGoods &goods : MEDAL_SHELF) {
			if(prodId == goods.id && !goods.IsSold(server.account)) {
				return Goods{
					.price = goods.price,
					.currency = Goods::MEDALS,
					.content = {{ConfigTables::RewardName(goods.Item(server.account)), goods.Count(server.account)}},
				};
			}
		}
		return {};
	}

	SELLER(DescribeMedalGoods);

	Json ShelfToJson(const Account &account, int shelf)
	{
		Json items = Json::Array();
		vector<Obj<Config::ConfigShop>> rows = RowsOf(shelf);
		// The client shows these shelves from the last row on.
		if(shelf != COUPONS)
			ranges::reverse(rows);

		for(Obj<Config::ConfigShop> row : rows) {
			if(row->goods_id != GameRules::SMALLEST_PACK_ID) {
				items.Append({
					{"id", IdOf(*row)},
					{"innerId", row->goods_id},
					{"final_num", shelf == COINS ? CoinsOf(account, *row) : CountWithBonus(*row)},
					{"vip_point", int(row->price)},
					{"buyTimes", 0},
					{"prstTimes", 0},
				});
			}
		}
		return items;
	}

	// Lists the products that are sold in windows of their own.
	Json OffersToJson(Sandbox &server)
	{
		Json offers = Json::Array();
		for(const char *delivery : {"first_purchase", "slots_gift", "month_card", "growth_fund"}) {
			for(const Text &id : Config::products.rows.Keys()) {
				const optional<Goods> goods = Config::DeliveryOf(id) == delivery ? server.Feature<Cashier>().FindGoods(id) : nullopt;
				if(!goods)
					continue;

				Json items = Json::Array();
				for(const auto &[itemName, count] : goods->content.Members())
					items.Append({{"itemId", itemName}, {"count", count}});
				for(const Json &reward : goods->laterRewards.Items())
					items.Append({{"itemId", reward.At("name")}, {"count", reward.At("count")}});
				offers.Append({{"id", id}, {"items", items}});
			}
		}
		return offers;
	}

	int64_t FreeCoins(const Account &account) { return Relics::WithRewardBonus(account, Worth::ScaledGift(account, 10'000)); }

	bool HasFreeCoins(const Account &account, double now)
	{
		return IsTurnOf(account, now, FREE_COINS_DAY) && !ServerDay::Read(account, now, FREE_COINS_TAKEN);
	}

	int64_t SecondsToFreeCoins(const Account &account, double now)
	{
		int64_t days = 1;
		while(!IsTurnOf(account, now + double(days * ServerDay::DAY_SECONDS), FREE_COINS_DAY))
			++days;
		return ServerDay::SecondsLeft(now) + (days - 1) * ServerDay::DAY_SECONDS;
	}

	Json ContentToJson(const Account &account, const Config::ConfigShop &row, int64_t coins)
	{
		Json items = Json::Array({{{"itemId", Account::COINS}, {"count", coins}, {"special", 0}}});
		if(row.goods_id == DAILY_GIFT)
			return items;

		const int laser = Worth::LaserCardForSale(account);
		const int64_t laserValue = Numbers::Round(Worth::ValueOfBoughtCard(account, laser), 2);
		for(const auto &[itemName, count] : PackItems(account, row).Members()) {
			items.Append({
				{"itemId", itemName},
				{"count", count},
				{"special", 0},
				// Only laser cards tell what they are worth.
				{"worth", itemName == Account::Item(laser) ? laserValue : 0},
			});
		}
		return items;
	}

	Json PackToJson(const Account &account, const Config::ConfigShop &row, double now)
	{
		const int64_t coins = PaidCoinsOfPack(account, row, now).value_or(CoinsOfPack(account, row));
		const bool isSold = IsSoldOut(account, row, now);

		return {
			{"productId", IdOf(row)},
			{"pic", row.goods_icon},
			{"desc", row.goods_pizhu},
			{"limit_type", row.purchaseLimite},
			{"tips", {{"key", row.goods_id == CRYSTAL_PACK ? "string_yijilibao_siseshuijing" : ""}, {"type", 0}}},
			{"price", row.goods_id == DAILY_GIFT ? 0 : row.price},
			{"chip_count", coins},
			{"addition_chip", row.goods_id == DAILY_GIFT ? 0 : Relics::WithPurchaseBonus(account, coins) - coins},
			{"all_count", 1},
			{"bought_count", int(isSold)},
			{"soldOut", int(isSold)},
			{"buy_type", "conch"},
			{"countdown", row.goods_id == WELCOME_PACK ? WelcomeSecondsLeft(account, now) : 0},
			{"items", ContentToJson(account, row, coins)},
		};
	}

	bool IsOnShelf(const Account &account, const Config::ConfigShop &row, double now)
	{
		switch(row.goods_id) {
			// Crystals are sold to owners of a cannon for the forge.
			case CRYSTAL_PACK: return account.Read(Notes::BEST_CANNON) >= CannonId::WITH_FORGE;
			case WELCOME_PACK: return WelcomeSecondsLeft(account, now) > 0;
			case DAILY_GIFT: return IsTurnOf(account, now, FREE_PACK_DAY);
			default: return true;
		}
	}
}

ANSWER("game_prod_list")
{
	Json tabs = Json::Array();
	for(auto [name, shelf] : {pair("conch_chip", COINS), pair("conch_diamond", DIAMONDS), pair("conch", COUPONS)})
		tabs.Append({{"subStore", name}, {"items", ShelfToJson(account, shelf)}});
	tabs.Append({{"subStore", "gift_store"}, {"items", OffersToJson(server)}});
	tabs.Append({{"subStore", "is_new_medal"}, {"items", MedalShelfToJson(account)}});
	const bool isFree = HasFreeCoins(account, Now());
	const int64_t wait = isFree ? 0 : SecondsToFreeCoins(account, Now());
	Reply({{"tabs", tabs}, {"free_chip", {{"chip_nums", FreeCoins(account)}, {"has_got", int(!isFree)}, {"ttl", wait}}}});
	Feature<Cashier>().ListenToDeliveries();
}

// Tells what the red labels on goods say: the bonus of the relic, and the cookies of the feast.
ANSWER("game_get_privilege_add_ratio_info")
{
	Json cookies = Json::Object();
	for(Obj<Config::ConfigShop> row : RowsOf(COINS)) {
		if(int count = CookiesOf(server, *row))
			cookies.Set(IdOf(*row), {{"itemId", ItemId::ToServer(ItemId::COOKIE)}, {"itemCount", count}});
	}
	Reply({{"privilege_add_ratio", Relics::BonusPercent(account, ItemId::RELIC_WING)}, {"theme_addition", cookies}});
}

ANSWER("game_get_rewards_by_store_free_chip")
{
	if(!HasFreeCoins(account, Now()))
		return Refuse();
	ServerDay::Write(account, Now(), FREE_COINS_TAKEN, true);
	account.Add(Account::COINS, FreeCoins(account));
	Reply(Json::Object());
}

ANSWER("store_fish_order_transaction")
{
	Text prodId;
	READ_REQUIRED(params, prodId);
	enum { NOT_FOR_SALE = 2, REFUSED = 4 };
	optional<Goods> goods = Feature<Cashier>().FindGoods(prodId);
	if(!goods)
		return Reply({{"code", NOT_FOR_SALE}, {"prodId", prodId}});
	if(Staging::RefusedPack(account) == prodId)
		return Reply({{"code", REFUSED}, {"prodId", prodId}});

	Json order{{"orderId", Feature<Cashier>().PlaceOrder(prodId)}, {"prodId", prodId}};
	// The player may have read another price, in content that is older than this server.
	if(goods->currency == Goods::COUPONS)
		order.Set("price", goods->price);
	Reply(order);
}

ANSWER("store_fish_buy")
{
	Text prodId;
	READ_REQUIRED(params, prodId);
	enum { NOT_FOR_SALE = 1, TOO_FEW_COUPONS = 3 };
	optional<Goods> goods = Feature<Cashier>().FindGoods(prodId);
	if(!goods || goods->currency == Goods::MONEY)
		return Reply({{"code", NOT_FOR_SALE}, {"prodId", prodId}});
	if(!Feature<Cashier>().Buy(*goods))
		return Reply({{"code", TOO_FEW_COUPONS}, {"prodId", prodId}});
	Reply(Feature<Cashier>().Receipt(prodId, *goods));
}

// The dot of the free pack has no number.
RED_DOT("gift_store_", const Account &account, double now)
{
	Obj<Config::ConfigShop> gift = Config::GetStoreConfig(DAILY_GIFT);
	return gift && !IsSoldOut(account, *gift, now);
}

ANSWER("game_get_gift_store_shelves")
{
	ServerDay::StartOffer(account, Now(), Notes::WELCOME_PACK_ENDS, WELCOME_SECONDS);
	// The first-purchase pack has a window of its own; the client leaves it out here.
	Json packs = Json::Array({Offers::FirstPurchase(account)});
	for(Obj<Config::ConfigShop> row : RowsOf(PACKS)) {
		if(IsOnShelf(account, *row, Now()))
			packs.Append(PackToJson(account, *row, Now()));
	}
	Send("game", {{"action", "get_gift_store"}, {"gift_list", packs}});
}

ANSWER("game_gift_store_free_get")
{
	Obj<Config::ConfigShop> gift = Config::GetStoreConfig(DAILY_GIFT);
	if(!gift || IsSoldOut(account, *gift, Now()))
		return Refuse();
	MarkSold(account, *gift, Now());
	Json rewards = Account::Rewards({{Account::COINS, CoinsOfPack(account, *gift)}});
	account.AddRewards(rewards);
	// Sends the shelf without the free pack before the reward, so that it can't be taken twice.
	server.Ask("game", "get_gift_store_shelves");
	Reply({{"rwd", rewards}});
}
}
