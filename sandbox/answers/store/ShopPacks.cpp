// The shop's packs: coins, diamonds and lasers for coupons, some of them with a cannon.
#include "FirstPurchase.h"
#include "PackCard.h"
#include "ShopGifts.h"
#include "ShopShelves.h"
#include "SoldPacks.h"
#include "client/core/CannonLevel.h"
#include "client/core/Numbers.h"
#include "engine/core/DateTime.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/TimedOffer.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Relics.h"
#include "sandbox/shared/WeaponCards.h"

using namespace std;

namespace Rivu {
namespace {
	using enum Config::ConfigShop::Shelf;
	constexpr int64_t WELCOME_SECONDS = 2 * DateTime::HOUR_SECONDS;

	// What a pack has or needs beside its row in the table.
	struct PackRules {
		int goodsId = 0;
		bool hasDiamondsAndLasers = true;
		vector<Account::Reward> moreItems{};
		const char *tip = "";
		// The pack is sold to who has this cannon or a stronger one.
		int neededCannon = 0;
		// Whether the pack is sold for WELCOME_SECONDS from the player's first look on.
		bool isWelcome = false;
	};

	const PackRules USUAL_RULES;
	// Packs with a cannon stay on the shelf, for it is sold nowhere else.
	const PackRules SPECIAL_RULES[] = {
		{.goodsId = 12101, .isWelcome = true},
		{.goodsId = 12102, .moreItems = {{ItemId::VIOLET_WAVE, 1}}},
		{.goodsId = 12103, .moreItems = {{ItemId::BLUE_TIDE, 1}}},
		{
			.goodsId = 12205,
			.hasDiamondsAndLasers = false,
			.moreItems =
				{
					{ItemId::CRYSTAL_PURPLE, 50},
					{ItemId::CRYSTAL_BLUE, 50},
					{ItemId::CRYSTAL_YELLOW, 50},
					{ItemId::CRYSTAL_RED, 50},
				},
			.tip = "string_yijilibao_siseshuijing",
			.neededCannon = CannonLevel::WITH_FORGE,
		},
	};

	const PackRules &RulesOf(const Config::ConfigShop &pack)
	{
		auto special = ranges::find(SPECIAL_RULES, pack.goods_id, &PackRules::goodsId);
		return special == end(SPECIAL_RULES) ? USUAL_RULES : *special;
	}

	int WelcomeSecondsLeft(const Account &account, double now)
	{
		const int64_t end = TimedOffer::EndTime(account, now, Saved::WELCOME_PACK_ENDS, WELCOME_SECONDS);
		return int(max<int64_t>(end - int64_t(now), 0));
	}

	// Packs that are sold out stay on the shelf.
	bool IsOnShelf(const Account &account, const Config::ConfigShop &pack, double now)
	{
		const PackRules &rules = RulesOf(pack);
		return account.Read(Saved::BEST_CANNON) >= rules.neededCannon && (!rules.isWelcome || WelcomeSecondsLeft(account, now) > 0);
	}

	int64_t CoinsOf(const Account &account, const Config::ConfigShop &pack)
	{
		const int64_t onShelf = llround(Economy::AmountForCoupons(COINS, pack.price * GameRules::COUPONS_PER_DOLLAR));
		// `percent` is what the pack adds to the coins that the shelf sells for the same price.
		return llround(double(Economy::PurchaseCoins(account, onShelf)) * (1 + pack.percent));
	}

	// The pack's content without its coins.
	Account::Counts ItemsOf(const Account &account, const Config::ConfigShop &pack)
	{
		constexpr int DOLLARS_PER_LASER = 6;
		// Packs have half of the shelf's diamonds for their price.
		constexpr double SHELF_SHARE = 0.5;

		const PackRules &rules = RulesOf(pack);
		Account::Counts itemCounts;
		if(rules.hasDiamondsAndLasers) {
			const double onShelf = Economy::AmountForCoupons(DIAMONDS, pack.price * GameRules::COUPONS_PER_DOLLAR);
			itemCounts[CurrencyId::DIAMONDS] = llround(onShelf * SHELF_SHARE);
			itemCounts[WeaponCards::LaserForSale(account)] = max(1, int(pack.price) / DOLLARS_PER_LASER);
		}
		for(const auto &[itemId, count] : rules.moreItems)
			itemCounts[itemId] = count;
		return itemCounts;
	}

	optional<Goods> DescribeGoods(Sandbox &server, const Text &prodId)
	{
		Account &account = server.account;
		const Obj<Config::ConfigShop> pack = ShopShelves::RowOf(prodId);
		if(!pack || pack->shop_type != PACKS || !IsOnShelf(account, *pack, server.Now()) || SoldPacks::Has(account, *pack, server.Now()))
			return {};

		const int64_t coins = CoinsOf(account, *pack);
		Account::Counts content = ItemsOf(account, *pack);
		content[CurrencyId::COINS] = coins;
		auto deliver = [&server, pack, coins, content] {
			SoldPacks::Add(server.account, *pack, server.Now(), coins);
			WeaponCards::MarkBought(server.account, content);
		};
		return Goods{.price = int64_t(pack->price) * GameRules::COUPONS_PER_DOLLAR, .content = content, .onDelivery = deliver};
	}

	SELLER(DescribeGoods);

	Json ContentToJson(const Account &account, const Config::ConfigShop &pack, int64_t coins)
	{
		Json items = Json::Array({{{"itemId", Account::NameOf(CurrencyId::COINS)}, {"count", coins}, {"special", 0}}});
		const int laser = WeaponCards::LaserForSale(account);
		const int64_t laserValue = Numbers::RoundToSignificant(WeaponCards::ValueWhenBought(account, laser), 2);
		for(const auto &[itemId, count] : ItemsOf(account, pack)) {
			items.Append({
				{"itemId", Account::NameOf(itemId)},
				{"count", count},
				{"special", 0},
				// Only laser cards tell what they are worth.
				{"worth", itemId == laser ? laserValue : 0},
			});
		}
		return items;
	}

	PackCard CardOf(const Account &account, const Config::ConfigShop &pack, double now)
	{
		const int64_t coins = SoldPacks::PaidCoins(account, pack, now).value_or(CoinsOf(account, pack));
		return {
			.productId = pack.product,
			.picture = pack.goods_icon,
			.name = pack.goods_pizhu,
			.tip = RulesOf(pack).tip,
			.isDaily = pack.IsDaily(),
			.dollars = pack.price,
			.coins = coins,
			.addedCoins = Relics::WithPurchaseBonus(account, coins) - coins,
			.items = ContentToJson(account, pack, coins),
			.isSold = SoldPacks::Has(account, pack, now),
			.secondsLeft = RulesOf(pack).isWelcome ? optional(WelcomeSecondsLeft(account, now)) : nullopt,
		};
	}
}

ANSWER("game_get_gift_store_shelves")
{
	TimedOffer::Start(account, Now(), Saved::WELCOME_PACK_ENDS, WELCOME_SECONDS);
	// The first-purchase pack has a window of its own; the client leaves it out here.
	Json packs = Json::Array({FirstPurchase::Card(account)});
	if(const optional<PackCard> gift = ShopGifts::FreePack(account, Now()))
		packs.Append(gift->ToJson());
	for(const Obj<Config::ConfigShop> &pack : ShopShelves::RowsOf(PACKS)) {
		if(!pack->product.empty() && IsOnShelf(account, *pack, Now()))
			packs.Append(CardOf(account, *pack, Now()).ToJson());
	}
	Send("game", {{"action", "get_gift_store"}, {"gift_list", packs}});
}
}
