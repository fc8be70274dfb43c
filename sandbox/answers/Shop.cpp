// The fish shop: coins and diamonds for coupons, coupons for money, and packs that are sold for a while or once a day.
#include "Answer.h"
#include "Cashier.h"
#include "ConfigTables.h"
#include "GameRules.h"
#include "Items.h"
#include "Numbers.h"
#include "Offers.h"
#include "Products.h"
#include "ReadNote.h"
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
	constexpr int WELCOME = 12101, DAILY_GIFT = 12201, CRYSTALS = 12205;
	constexpr int64_t WELCOME_SECONDS = 2 * 3600;
	constexpr const char *WELCOME_ENDS = "welcomePackEnds";
	constexpr int COUPONS_PER_DOLLAR = 10;

	// The tables of products and of shop goods have each shelf in the same order.
	Text IdOf(const Config::ConfigShop &row)
	{
		if(row.shop_type == PACKS)
			return row.goods_id == DAILY_GIFT ? "" : "QX28TEXGIFTSTORE" + to_string(row.goods_id);
		int before = 0;
		for(int32_t id : Config::storeConfigs.rows.Keys()) {
			if(id == row.goods_id)
				break;
			before += Config::GetStoreConfig(id)->shop_type == row.shop_type;
		}
		const char *name = row.shop_type == COINS ? "string_jinbi" : row.shop_type == DIAMONDS ? "string_zuanshi" : "string_dianquan";
		for(const Text &id : Config::products.rows.Keys())
			if(Config::GetProduct(id)->displayName == name && !before--)
				return id;
		return "";
	}

	// Cheapest first.
	vector<Obj<Config::ConfigShop>> Rows(int shelf)
	{
		vector<Obj<Config::ConfigShop>> rows;
		for(int32_t id : Config::storeConfigs.rows.Keys())
			if(Obj<Config::ConfigShop> row = Config::GetStoreConfig(id); row->shop_type == shelf)
				rows.push_back(row);
		ranges::stable_sort(rows, {}, [](const Obj<Config::ConfigShop> &row) { return row->price; });
		return rows;
	}

	int64_t Final(const Config::ConfigShop &row) { return int64_t(llround(double(row.number) * (1 + row.percent))); }
	int64_t Coins(const Account &account, const Config::ConfigShop &row) { return Worth::PurchaseCoins(account, Final(row)); }

	// The percentage of a pack is that of the coins on the shelf for the same price.
	int64_t CoinsOfPack(const Account &account, const Config::ConfigShop &pack)
	{
		if(pack.goods_id == DAILY_GIFT)
			return Relics::WithRewardBonus(account, Worth::ScaledGift(account, int64_t(pack.number)));
		return llround(double(Worth::PurchaseCoins(account, llround(Worth::AmountForCoupons(COINS, pack.price * COUPONS_PER_DOLLAR)))) *
			pack.percent);
	}

	// During the feast purchases of coins bring cookies.
	int Cookies(const Sandbox &server, const Config::ConfigShop &row)
	{
		return Timetable::IsOpen(server.account, server.Now(), "theme_exchange") ? 1 + int(row.price) / 100 : 0;
	}

	// The content of a pack without its coins.
	Json PackItems(const Account &account, const Config::ConfigShop &row)
	{
		if(row.goods_id == CRYSTALS)
			return {{Account::CRYSTAL_PURPLE, 50}, {Account::CRYSTAL_BLUE, 50}, {Account::CRYSTAL_YELLOW, 50}, {Account::CRYSTAL_RED, 50}};
		constexpr int VIOLET = 12102, BLUE = 12103;
		int few = max(1, int(row.price) / 6);
		// Packs have half of the shelf's diamonds for their price, beside coins and lasers.
		constexpr double SHELF_SHARE = 0.5;
		Json things{{Account::DIAMONDS, llround(Worth::AmountForCoupons(DIAMONDS, row.price * COUPONS_PER_DOLLAR) * SHELF_SHARE)},
			{Account::Item(Worth::BoughtLaserCard(account)), few}};
		// The larger packs have a cannon.
		if(row.goods_id == VIOLET || row.goods_id == BLUE)
			things.Set(row.goods_id == VIOLET ? Account::VIOLET_WAVE : Account::BLUE_TIDE, 1);
		return things;
	}

	// The welcome pack is sold for a while from the first look on. Packs with a cannon stay, for it is sold nowhere else.
	int SecondsLeft(const Account &account, double now)
	{
		return int(max<int64_t>(ServerDay::OfferEnd(account, now, WELCOME_ENDS, WELCOME_SECONDS) - int64_t(now), 0));
	}

	// The mark of a sold pack: once in a life, or once a day.
	Text Mark(const Config::ConfigShop &row, double now)
	{
		return to_string(row.goods_id) + (row.purchaseLimite == "perDay" ? "." + to_string(ServerDay::DayNumber(now)) : "");
	}

	// From the third day on the shop has a gift every second day, a free pack and free coins by turns. Players who did not begin here
	// as newcomers get both each day.
	constexpr int CYCLE_DAYS = 4, FREE_COINS_DAY = 1, FREE_PACK_DAY = 3;

	bool IsTurnOf(const Account &account, double now, int come)
	{
		int day = Timetable::PlayerDay(account, now);
		return !day || (day > 1 && day % CYCLE_DAYS == come);
	}

	bool IsSoldOut(const Account &account, const Config::ConfigShop &row, double now)
	{
		return (row.goods_id == DAILY_GIFT && !IsTurnOf(account, now, FREE_PACK_DAY)) ||
			(account.notes.Has("packs") && account.notes.At("packs").Has(Mark(row, now)));
	}

	// Notes the paid coins, so that a sold pack goes on showing them.
	void MarkSold(Account &account, const Config::ConfigShop &row, double now)
	{
		Json packs = ReadNote(account, "packs", Json::Object());
		packs.Set(Mark(row, now), CoinsOfPack(account, row));
		account.notes.Set("packs", packs);
	}

	int64_t CoinsPaidForPack(const Account &account, const Config::ConfigShop &row, double now)
	{
		// Older accounts only mark the purchase.
		constexpr int64_t BOUGHT = 1;
		int64_t coins = 0;
		if(Json packs = account.notes.At("packs"))
			ReadMember(packs, Mark(row, now), coins);
		return coins > BOUGHT ? coins : 0;
	}

	Goods CoinGoods(const Sandbox &server, const Config::ConfigShop &row)
	{
		Json content{{"chip", Coins(server.account, row)}};
		if(int count = Cookies(server, row))
			content.Set(Account::COOKIE, count);
		return {.price = int64_t(row.price), .content = content};
	}

	Goods DiamondGoods(const Config::ConfigShop &row) { return {.price = int64_t(row.price), .content = {{"diamond", Final(row)}}}; }

	Goods CouponGoods(Sandbox &server, const Config::ConfigShop &row)
	{
		const int64_t dollars = int64_t(row.price);
		return {.price = dollars, .isForMoney = true, .content = {{"conch", Final(row)}}, .onDelivery = [&server, dollars] {
					Vip::AddPurchase(server, dollars);
				}};
	}

	// None when the pack is sold out, or its time is over.
	optional<Goods> PackGoods(Sandbox &server, const Obj<Config::ConfigShop> &row)
	{
		Account &account = server.account;
		if(IsSoldOut(account, *row, server.Now()) || (row->goods_id == WELCOME && !SecondsLeft(account, server.Now())))
			return {};
		Json content{{"chip", CoinsOfPack(account, *row)}};
		content.Merge(PackItems(account, *row));
		auto deliver = [&server, row, content] {
			MarkSold(server.account, *row, server.Now());
			Worth::MarkBoughtCards(server.account, content);
		};
		return Goods{.price = int64_t(row->price) * COUPONS_PER_DOLLAR, .content = content, .onDelivery = deliver};
	}

	Obj<Config::ConfigShop> RowOf(const Text &prodId)
	{
		if(!prodId.empty())
			for(int shelf : {COINS, DIAMONDS, COUPONS, PACKS})
				for(Obj<Config::ConfigShop> row : Rows(shelf))
					if(IdOf(*row) == prodId)
						return row;
		return nullptr;
	}

	optional<Goods> Sell(Sandbox &server, const Text &prodId)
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

	SELLER(Sell);

	// The client reads the price out of the middle of the id.
	struct ForMedals {
		const char *id;
		int item, price, count;
		// The box with these wings, which are sold once.
		int box = 0;
		bool IsSold(const Account &account) const { return box && Wings::OwnsForever(account, box); }
		int Item(const Account &account) const { return item == ItemId::LASER1 ? Worth::LaserCardFor(account) : item; }
		int64_t Count(const Account &account) const { return item == Money::COINS ? Worth::ScaledGift(account, count) : count; }
	};
	constexpr ForMedals MEDAL_SHELF[] = {{"MEDALX10X01", Money::COINS, 10, 20'000}, {"MEDALX20X02", ItemId::LOCK, 20, 5},
		{"MEDALX30X03", ItemId::FURY, 30, 3}, {"MEDALX50X04", Money::DIAMONDS, 50, 100}, {"MEDALX80X05", ItemId::FREEZE, 80, 20},
		{"MEDALX200X06", ItemId::LASER1, 200, 5}, {"MEDALX300X07", ItemId::WING_LIGHT, 300, Wings::PERMANENT_HOURS, ItemId::WINGBOX_LIGHT},
		{"MEDALX400X08", ItemId::WINGBOX_BUTTERFLY, 400, 1, ItemId::WINGBOX_BUTTERFLY}};

	Json Medals(const Account &account)
	{
		Json items = Json::Array();
		for(const ForMedals &good : MEDAL_SHELF)
			if(!good.IsSold(account))
				items.Append({
					{"id", good.id},
					{"innerId", 0},
					{"displayName", Config::items.Get(good.Item(account), &Config::Item::itemName)},
					{"pic", ""},
					{"items", Json::Array({{{"itemId", ConfigTables::RewardName(good.Item(account))}, {"count", good.Count(account)}}})},
				});
		return items;
	}

	optional<Goods> SellForMedals(Sandbox &server, const Text &prodId)
	{
		for(const ForMedals &good : MEDAL_SHELF)
			if(prodId == good.id && !good.IsSold(server.account))
				return Goods{.price = good.price,
					.content = {{ConfigTables::RewardName(good.Item(server.account)), good.Count(server.account)}},
					.currency = Account::MEDALS};
		return {};
	}

	SELLER(SellForMedals);

	Json Items(const Account &account, int shelf)
	{
		Json items = Json::Array();
		vector<Obj<Config::ConfigShop>> rows = Rows(shelf);
		// The client shows these shelves from the last row on.
		if(shelf != COUPONS)
			ranges::reverse(rows);
		for(Obj<Config::ConfigShop> row : rows)
			if(row->goods_id != GameRules::SMALLEST_PACK)
				items.Append({
					{"id", IdOf(*row)},
					{"innerId", row->goods_id},
					{"final_num", shelf == COINS ? Coins(account, *row) : Final(*row)},
					{"vip_point", int(row->price)},
					{"buyTimes", 0},
					{"prstTimes", 0},
				});
		return items;
	}

	// Products with a window of their own.
	Json Offers(Sandbox &server)
	{
		Json offers = Json::Array();
		for(const char *delivery : {"first_purchase", "slots_gift", "month_card", "growth_fund"})
			for(const Text &id : Config::products.rows.Keys())
				if(optional<Goods> goods = Config::DeliveryOf(id) == delivery ? server.Feature<Cashier>().FindGoods(id) : nullopt) {
					Json items = Json::Array();
					for(const auto &[thing, count] : goods->content.Members())
						items.Append({{"itemId", Cashier::RewardName(thing)}, {"count", count}});
					for(const Json &one : goods->laterRewards.Items())
						items.Append({{"itemId", one.At("name")}, {"count", one.At("count")}});
					offers.Append({{"id", id}, {"items", items}});
				}
		return offers;
	}

	int64_t FreeCoins(const Account &account) { return Relics::WithRewardBonus(account, Worth::ScaledGift(account, 10'000)); }

	bool HasFreeCoins(const Account &account, double now)
	{
		return IsTurnOf(account, now, FREE_COINS_DAY) && !ServerDay::NotesOfToday(account, now).Has("free_chip");
	}

	int64_t SecondsToFreeCoins(const Account &account, double now)
	{
		int64_t days = 1;
		while(!IsTurnOf(account, now + double(days * ServerDay::DAY), FREE_COINS_DAY))
			++days;
		return ServerDay::SecondsLeft(now) + (days - 1) * ServerDay::DAY;
	}

	Json Pack(const Account &account, const Config::ConfigShop &row, double now)
	{
		int64_t paid = CoinsPaidForPack(account, row, now), coins = paid ? paid : CoinsOfPack(account, row);
		Json items = Json::Array({{{"itemId", Account::COINS}, {"count", coins}, {"special", 0}}});
		Text laser = Account::Item(Worth::BoughtLaserCard(account));
		if(row.goods_id != DAILY_GIFT)
			for(const auto &[thing, count] : PackItems(account, row).Members())
				items.Append({{"itemId", thing}, {"count", count}, {"special", 0},
					{"worth", thing == laser ? Numbers::Round(Worth::ValueOfBoughtCard(account, Worth::BoughtLaserCard(account)), 2) : 0}});
		int countdown = row.goods_id == WELCOME ? SecondsLeft(account, now) : 0;
		bool isSold = IsSoldOut(account, row, now);
		return {
			{"productId", IdOf(row)},
			{"pic", row.goods_icon},
			{"desc", row.goods_pizhu},
			{"limit_type", row.purchaseLimite},
			{"tips", {{"key", row.goods_id == CRYSTALS ? "string_yijilibao_siseshuijing" : ""}, {"type", 0}}},
			{"price", row.goods_id == DAILY_GIFT ? 0 : row.price},
			{"chip_count", coins},
			{"addition_chip", row.goods_id == DAILY_GIFT ? 0 : Relics::WithPurchaseBonus(account, coins) - coins},
			{"all_count", 1},
			{"bought_count", int(isSold)},
			{"soldOut", int(isSold)},
			{"buy_type", "conch"},
			{"countdown", countdown},
			{"items", items},
		};
	}
}

ANSWER("game_prod_list")
{
	Json tabs = Json::Array();
	for(auto [name, shelf] : {pair("conch_chip", COINS), pair("conch_diamond", DIAMONDS), pair("conch", COUPONS)})
		tabs.Append({{"subStore", name}, {"items", Items(account, shelf)}});
	tabs.Append({{"subStore", "gift_store"}, {"items", Offers(server)}});
	tabs.Append({{"subStore", "is_new_medal"}, {"items", Medals(account)}});
	bool isFree = HasFreeCoins(account, Now());
	Reply({{"tabs", tabs},
		{"free_chip",
			{{"chip_nums", FreeCoins(account)}, {"has_got", int(!isFree)},
				{"ttl", isFree ? 0 : int(SecondsToFreeCoins(account, Now()))}}}});
	Feature<Cashier>().ListenToDeliveries();
}

// The red labels on goods: the relic's bonus, and the feast's cookies.
ANSWER("game_get_privilege_add_ratio_info")
{
	Json cookies = Json::Object();
	for(Obj<Config::ConfigShop> row : Rows(COINS))
		if(int count = Cookies(server, *row))
			cookies.Set(IdOf(*row), {{"itemId", ItemId::SERVER + ItemId::COOKIE}, {"itemCount", count}});
	Reply({{"privilege_add_ratio", Relics::BonusPercent(account, ItemId::RELIC_WING)}, {"theme_addition", cookies}});
}

ANSWER("game_get_rewards_by_store_free_chip")
{
	if(!HasFreeCoins(account, Now()))
		return Reply({{"code", 1}});
	Json today = ServerDay::NotesOfToday(account, Now());
	today.Set("free_chip", 1);
	ServerDay::SaveNotes(account, today);
	account.Add(Account::COINS, FreeCoins(account));
	Reply(Json::Object());
}

ANSWER("store_fish_order_transaction")
{
	Text prodId;
	READ_REQUIRED(params, prodId);
	optional<Goods> goods = Feature<Cashier>().FindGoods(prodId);
	if(!goods)
		return Reply({{"code", 2}, {"prodId", prodId}});
	if(Staging::RefusedPack(account) == prodId)
		return Reply({{"code", 4}, {"prodId", prodId}});
	Json order{{"orderId", Feature<Cashier>().PlaceOrder(prodId)}, {"prodId", prodId}};
	// The player may have read another price, in content that is older than this server.
	if(!goods->isForMoney && goods->currency == Text(Account::COUPONS))
		order.Set("price", goods->price);
	Reply(order);
}

ANSWER("store_fish_buy")
{
	Text prodId;
	READ_REQUIRED(params, prodId);
	optional<Goods> goods = Feature<Cashier>().FindGoods(prodId);
	if(!goods || goods->isForMoney)
		return Reply({{"code", 1}, {"prodId", prodId}});
	if(!Feature<Cashier>().Buy(*goods))
		return Reply({{"code", 3}, {"prodId", prodId}});
	Reply(Feature<Cashier>().Receipt(prodId, *goods));
}

// The dot of the free pack has no number.
RED_DOT("gift_store_")
{
	Obj<Config::ConfigShop> gift = Config::GetStoreConfig(DAILY_GIFT);
	return gift && !IsSoldOut(account, *gift, now);
}

ANSWER("game_get_gift_store_shelves")
{
	ServerDay::StartOffer(account, Now(), WELCOME_ENDS, WELCOME_SECONDS);
	// The first-purchase pack has a window of its own; the client leaves it out here.
	Json packs = Json::Array({FirstPurchase(account)});
	auto isThere = [&](const Config::ConfigShop &row) {
		// Crystals are sold to owners of a cannon for the forge.
		if(row.goods_id == CRYSTALS)
			return ReadNote<int>(account, "gunLevel") >= GameRules::FIRST_FORGED_CANNON;
		return row.goods_id == WELCOME ? SecondsLeft(account, Now()) > 0
									   : row.goods_id != DAILY_GIFT || IsTurnOf(account, Now(), FREE_PACK_DAY);
	};
	for(Obj<Config::ConfigShop> row : Rows(PACKS))
		if(isThere(*row))
			packs.Append(Pack(account, *row, Now()));
	Send("game", {{"action", "get_gift_store"}, {"gift_list", packs}});
}

ANSWER("game_gift_store_free_get")
{
	Obj<Config::ConfigShop> gift = Config::GetStoreConfig(DAILY_GIFT);
	if(!gift || IsSoldOut(account, *gift, Now()))
		return Reply({{"code", 1}});
	MarkSold(account, *gift, Now());
	Json rewards = Account::Rewards({{Account::COINS, CoinsOfPack(account, *gift)}});
	account.AddRewards(rewards);
	// Sends the shelf without the free pack before the reward, so that it can't be taken twice.
	server.OnRequest({{"cmd", "game"}, {"params", {{"action", "get_gift_store_shelves"}}}});
	Reply({{"rwd", rewards}});
}
}
