// The shop: coins and diamonds for coupons, coupons for money, and the orders for all that is sold anywhere.
#include "MedalShelf.h"
#include "ShopGifts.h"
#include "ShopShelves.h"
#include "VipGifts.h"
#include "sandbox/Answer.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Relics.h"

using namespace std;

namespace Rivu {
namespace {
	using enum Config::ConfigShop::Shelf;

	// The row's percent is a fraction: a number of 1000 with 0.2 gives 1200. Rounding keeps a
	// product that lands just below a whole number from losing one, as a plain cast would.
	int64_t CountWithBonus(const Config::ConfigShop &row) { return int64_t(llround(double(row.number) * (1 + row.percent))); }
	int64_t CoinsOf(const Account &account, const Config::ConfigShop &row) { return Economy::PurchaseCoins(account, CountWithBonus(row)); }

	// During the feast purchases of coins bring cookies.
	int CookiesOf(const Sandbox &server, const Config::ConfigShop &row)
	{
		// The division drops the rest: a price of 99 brings 1 cookie, 100 brings 2 and 250 brings
		// 3. Callers take 0 as "no cookies".
		return Timetable::IsOpen(server.account, server.Now(), "theme_exchange") ? 1 + int(row.price) / 100 : 0;
	}

	Goods CoinGoods(const Sandbox &server, const Config::ConfigShop &row)
	{
		Account::Counts content{{CurrencyId::COINS, CoinsOf(server.account, row)}};
		// With a count of 0 the cookie entry is left out altogether.
		if(int count = CookiesOf(server, row))
			content[ItemId::COOKIE] = count;
		return {.price = int64_t(row.price), .content = content};
	}

	Goods DiamondGoods(const Config::ConfigShop &row)
	{
		return {.price = int64_t(row.price), .content = {{CurrencyId::DIAMONDS, CountWithBonus(row)}}};
	}

	Goods CouponGoods(Sandbox &server, const Config::ConfigShop &row)
	{
		const int64_t dollars = int64_t(row.price);
		// The dollars are copied but the server is only referred to, so the goods must not outlive
		// it. The VIP count grows when onDelivery runs, not when the goods are described.
		auto countForVip = [&server, dollars] { VipGifts::AddPurchase(server, dollars); };
		return {
			.currency = Goods::MONEY,
			.price = dollars,
			.content = {{CurrencyId::COUPONS, CountWithBonus(row)}},
			.onDelivery = countForVip,
		};
	}

	// None means an unknown product as well as a row of another shelf. The goods are worked out
	// anew on each call, so coins and cookies follow the account and the clock.
	optional<Goods> DescribeGoods(Sandbox &server, const Text &prodId)
	{
		const Obj<Config::ConfigShop> row = ShopShelves::RowOf(prodId);
		if(!row)
			return {};
		switch(row->shop_type) {
			case COINS: return CoinGoods(server, *row);
			case DIAMONDS: return DiamondGoods(*row);
			case COUPONS: return CouponGoods(server, *row);
			// ShopPacks.cpp sells packs.
			default: return {};
		}
	}

	SELLER(DescribeGoods);

	// Coins are counted with CoinsOf, as in CoinGoods, so the shelf shows the number that a
	// purchase delivers.
	Json ShelfToJson(const Account &account, Config::ConfigShop::Shelf shelf)
	{
		Json items = Json::Array();
		vector<Obj<Config::ConfigShop>> rows = ShopShelves::RowsOf(shelf);
		// The client shows these shelves from the last row on.
		if(shelf != COUPONS)
			ranges::reverse(rows);

		for(Obj<Config::ConfigShop> row : rows) {
			// The row is left out of this list only: DescribeGoods has no such check and still
			// finds it by its product.
			if(row->goods_id != GameRules::SMALLEST_PACK_ID) {
				items.Append({
					{"id", row->product},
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
		// Offers come in the order of this list, and within one delivery in the order of the
		// product table's keys.
		for(const char *delivery : {"first_purchase", "slots_gift", "month_card", "growth_fund"}) {
			for(const Text &id : Config::products.rows.Keys()) {
				// The cashier is asked only about products of this delivery. A product without
				// goods at the moment is skipped.
				const optional<Goods> goods = Config::DeliveryOf(id) == delivery ? server.Feature<Cashier>().FindGoods(id) : nullopt;
				if(!goods)
					continue;

				Json items = Json::Array();
				// Content is keyed by item ids and needs NameOf, while later rewards carry their
				// names already. An item found in both gets two entries.
				for(const auto &[itemId, count] : goods->content)
					items.Append({{"itemId", Account::NameOf(itemId)}, {"count", count}});
				for(const Json &reward : goods->laterRewards.Items())
					items.Append({{"itemId", reward.At("name")}, {"count", reward.At("count")}});
				offers.Append({{"id", id}, {"items", items}});
			}
		}
		return offers;
	}
}

ANSWER("game_prod_list")
{
	Json tabs = Json::Array();
	for(auto [name, shelf] : {pair("conch_chip", COINS), pair("conch_diamond", DIAMONDS), pair("conch", COUPONS)})
		tabs.Append({{"subStore", name}, {"items", ShelfToJson(account, shelf)}});
	tabs.Append({{"subStore", "gift_store"}, {"items", OffersToJson(server)}});
	tabs.Append({{"subStore", "is_new_medal"}, {"items", MedalShelf::ToJson(account)}});
	Reply({{"tabs", tabs}, {"free_chip", ShopGifts::FreeCoinsToJson(account, Now())}});
	Feature<Cashier>().ListenToDeliveries();
}

// Tells what the red labels on goods say: the bonus of the relic, and the cookies of the feast.
ANSWER("game_get_privilege_add_ratio_info")
{
	// The counts come from CookiesOf, like those in CoinGoods, so label and delivery agree.
	// Outside the feast the object stays empty.
	Json cookies = Json::Object();
	for(Obj<Config::ConfigShop> row : ShopShelves::RowsOf(COINS)) {
		if(int count = CookiesOf(server, *row))
			cookies.Set(row->product, {{"itemId", ItemId::ToServer(ItemId::COOKIE)}, {"itemCount", count}});
	}
	Reply({{"privilege_add_ratio", Relics::BonusPercent(account, ItemId::RELIC_WING)}, {"theme_addition", cookies}});
}

ANSWER("store_fish_order_transaction")
{
	Text prodId;
	READ_REQUIRED(params, prodId);
	enum { NOT_FOR_SALE = 2, REFUSED = 4 };
	optional<Goods> goods = Feature<Cashier>().FindGoods(prodId);
	if(!goods)
		return Reply({{"code", NOT_FOR_SALE}, {"prodId", prodId}});
	// This comes before PlaceOrder, so a refused product leaves no order behind. Without the
	// setting no product matches.
	if(account.Find(TestSettings::REFUSED_PACK) == prodId)
		return Reply({{"code", REFUSED}, {"prodId", prodId}});

	Json order{{"orderId", Feature<Cashier>().PlaceOrder(prodId)}, {"prodId", prodId}};
	// The player may have read another price, in content that is older than this server.
	if(goods->currency == Goods::COUPONS)
		order.Set("price", goods->price);
	// A placed order carries no code; the two refusals above do.
	Reply(order);
}

ANSWER("store_fish_buy")
{
	Text prodId;
	READ_REQUIRED(params, prodId);
	// The codes belong to this answer alone: "not for sale" is 1 here, but 2 in
	// store_fish_order_transaction.
	enum { NOT_FOR_SALE = 1, TOO_FEW_COUPONS = 3 };
	optional<Goods> goods = Feature<Cashier>().FindGoods(prodId);
	// Goods for money are turned away before Buy is reached; store_fish_order_transaction accepts
	// them.
	if(!goods || goods->currency == Goods::MONEY)
		return Reply({{"code", NOT_FOR_SALE}, {"prodId", prodId}});
	if(!Feature<Cashier>().Buy(*goods))
		return Reply({{"code", TOO_FEW_COUPONS}, {"prodId", prodId}});
	// The receipt uses the goods as they were described before the purchase. A sold pack is no
	// longer described, so a second FindGoods could come back empty.
	Reply(Feature<Cashier>().Receipt(prodId, *goods));
}
}
