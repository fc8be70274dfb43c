/*
 * Tests the shop from the order to the delivery: what is offered, for how long, what it costs and
 * what it is worth. Most tests send the client's requests and then compare the messages with the
 * Cashier, which finds goods, takes orders and confirms payments. Asking for a shelf is what
 * starts a timed offer, so the tests do that before they buy from it. Prices and contents follow
 * the player's best cannon and level, which the tests write into the account. The last comparison
 * of packs buys each product in a sandbox of its own.
 */
#include "client/core/CannonLevel.h"
#include "client/core/ItemId.h"
#include "client/player/Me.h"
#include "client/tables/Products.h"
#include "engine/core/DateTime.h"
#include "sandbox/account/Account.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Levels.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/Relics.h"
#include "tests/sandbox/TalkingSandbox.h"

using namespace std;
using namespace Rivu;

namespace {
// The shop's products that these tests buy. Coins are named by their price in coupons.
struct ShopGoods {
	// The ids are those of the products table. The numbers in the pack ids, such as 12101, also
	// select the row of the store config that holds a pack's tag.
	static constexpr const char *COINS_FOR_60 = "QX28TEXC0006001";
	static constexpr const char *COINS_FOR_300 = "QX28TEXC0030001";
	static constexpr const char *COINS_FOR_980 = "QX28TEXC0098001";
	static constexpr const char *COINS_FOR_6480 = "QX28TEXC0648001";
	static constexpr const char *FIRST_PURCHASE = "QX28TEXP000610102";
	static constexpr const char *WELCOME_PACK = "QX28TEXGIFTSTORE12101";
	static constexpr const char *DAILY_PACK = "QX28TEXGIFTSTORE12202";
	static constexpr const char *CRYSTAL_PACK = "QX28TEXGIFTSTORE12205";
	static constexpr const char *MONTH_CARD = "QX28_TEXMEMBER30";
	static constexpr const char *COUPONS_FOR_MONEY = "QX28T000601";
};

struct ShopTest : TalkingSandbox {};
}

TEST_F(ShopTest, PaidGoodsAreDeliveredOnceToAPresentPlayer)
{
	// The lambda below reads this variable on each call, so the test can send the player away by
	// emptying it, and bring them back with a new number.
	optional<int> visit = 1;
	server->line.Connect({.receive = server->line.GetConnection().receive, .getVisitNumber = [&] { return visit; }});
	Ask("game", "prod_list");
	Ask("store_fish", "order_transaction", {{"prodId", ShopGoods::COUPONS_FOR_MONEY}});
	// The order is stored under its id, so the name of the first member is the id that the client
	// was told.
	const Text order = server->account.Read(Cashier::OPEN_ORDERS).Members().At(0).name;
	EXPECT_NE(Receive().find("\"orderId\":\"" + order + "\""), string::npos);

	// From here on the payment is confirmed while nobody is there, and has to wait.
	visit.reset();
	server->Feature<Cashier>().ConfirmPayment(order);
	EXPECT_EQ(Receive(3), "") << "the player is away";
	visit = 2;
	EXPECT_EQ(Receive(3), "") << "the player is on the way in";

	const int64_t coupons = server->account.Count(CurrencyId::COUPONS);
	// A new visit number isn't enough for the delivery: it comes once the client has asked for its
	// products.
	Ask("game", "prod_list");
	// Stops right before the order's id, which is appended below with the closing brackets.
	const Text beginning = R"({"cmd":"prod_delivery","result":{"gameId":28,"prodId":"QX28T000601","content2":{"conch":60},"orderId":")";
	EXPECT_NE(Receive(3).find(beginning + order + R"("}})"), string::npos);
	EXPECT_EQ(server->account.Count(CurrencyId::COUPONS), coupons + 60);

	// Confirming the same order again must neither send a message nor add another 60 coupons.
	server->Feature<Cashier>().ConfirmPayment(order);
	EXPECT_EQ(Receive(3), "");
	EXPECT_EQ(server->account.Count(CurrencyId::COUPONS), coupons + 60);
}

TEST_F(ShopTest, APackThatWasPaidAfterItsEndIsPaidBackInCoupons)
{
	server->line.Connect({.receive = server->line.GetConnection().receive, .getVisitNumber = [] { return 1; }});
	Ask("game", "prod_list");
	Ask("game", "get_gift_store_shelves");
	// Ordered while the pack is still offered. Only the payment comes too late.
	const Text order = server->Feature<Cashier>().PlaceOrder(ShopGoods::WELCOME_PACK);
	Sandbox::SkipTime(3 * DateTime::HOUR_SECONDS);
	const int64_t coupons = server->account.Count(CurrencyId::COUPONS);
	server->Feature<Cashier>().ConfirmPayment(order);
	EXPECT_NE(Receive(3).find("\"orderId\":\"" + order + "\""), Text::npos);
	// The order is still answered, but with 60 coupons in place of the pack.
	EXPECT_EQ(server->account.Count(CurrencyId::COUPONS), coupons + 60);
}

TEST_F(ShopTest, PacksAreSoldOnceADayOrOnceInALife)
{
	const Text A_DAY = ShopGoods::DAILY_PACK, ONCE = ShopGoods::WELCOME_PACK;
	auto &cashier = server->Feature<Cashier>();

	server->account.Set(CurrencyId::COUPONS, 10'000);
	for(const Text &pack : {A_DAY, ONCE}) {
		// Has to stop the test, because the next line reads the goods without asking whether there
		// are any.
		ASSERT_TRUE(cashier.FindGoods(pack)) << pack;
		EXPECT_TRUE(cashier.Buy(*cashier.FindGoods(pack)));
		EXPECT_FALSE(cashier.FindGoods(pack)) << pack;
	}

	// Packs that are sold out still show the coins that they have paid.
	auto announcedCoins = [&](const Text &pack) {
		// Empties the queue, so that an older shelf isn't taken for the answer. The request and
		// its answer carry different action names.
		Receive();
		Ask("game", "get_gift_store_shelves");
		for(const Json &offer : ReceiveResult("get_gift_store").At("gift_list").Items()) {
			if(offer.At("productId").ToText() == pack)
				return offer.At("chip_count").As<int64_t>();
		}
		// Has the type of the other return, as a lambda must return one type. A pack that isn't
		// listed yields 0.
		return int64_t(0);
	};

	const int64_t paid = announcedCoins(ONCE);
	server->account.Write(Saved::BEST_CANNON, CannonLevel::X25000);
	// The stronger cannon would raise the coins of a pack on sale, but this one was paid for with
	// the old cannon.
	EXPECT_EQ(announcedCoins(ONCE), paid);
	Sandbox::SkipTime(ServerDay::DAY_SECONDS);
	// The daily pack is back after a day and is counted for the stronger cannon, so it shows more
	// than the other pack paid.
	EXPECT_GT(announcedCoins(A_DAY), paid);
	EXPECT_TRUE(cashier.FindGoods(A_DAY));
	EXPECT_FALSE(cashier.FindGoods(ONCE));
}

TEST_F(ShopTest, CouponsSpentCountAsPurchasesAndMedalsDoNot)
{
	// Returns by how much the number of purchases has grown, so a request that is refused yields
	// 0.
	auto bought = [&](const char *cmd, const char *action, const Json &params) {
		const int64_t before = server->account.Read(Saved::PURCHASES);
		Ask(cmd, action, params);
		return server->account.Read(Saved::PURCHASES) - before;
	};

	server->account.Set(CurrencyId::COUPONS, 1000);
	server->account.Set(CurrencyId::MEDALS, 1000);
	EXPECT_EQ(bought("store_fish", "buy", {{"prodId", ShopGoods::COINS_FOR_60}}), 1);
	EXPECT_EQ(bought("game", "piggy_bank_buy", Json::Object()), 1);
	EXPECT_EQ(bought("growth_gift", "buy", {{"packageId", 1}}), 1);
	EXPECT_EQ(bought("growth_gift", "buy", {{"packageId", 1}}), 0) << "the player has it";
	EXPECT_EQ(bought("store_fish", "buy", {{"prodId", "MEDALX10X01"}}), 0);
	// The ten medals are gone, so the 0 above comes from a purchase that went through and not from
	// a refusal.
	EXPECT_EQ(server->account.Count(CurrencyId::MEDALS), 990);
}

TEST_F(ShopTest, MoneyBuysAsManyShotsWithEachCannonAndPacksHoldWhatTheirTagsSay)
{
	// Reads the goods anew each time, since their content changes with the cannon and the relics.
	auto coinsOf = [&](const char *id) { return server->Feature<Cashier>().FindGoods(id)->content.at(CurrencyId::COINS); };
	auto coinsForACoupon = [&](const char *id) { return coinsOf(id) / double(server->Feature<Cashier>().FindGoods(id)->price); };
	// The tag is the share on top of the shelf: a percent of 1 means twice as many coins for each
	// coupon.
	auto tag = [](int pack) { return 1 + Config::GetStoreConfig(pack)->percent; };

	const struct {
		const char *pack, *shelf;
		double times;
	} PACKS[] = {
		{ShopGoods::FIRST_PURCHASE, ShopGoods::COINS_FOR_60, 2.5},
		{ShopGoods::WELCOME_PACK, ShopGoods::COINS_FOR_60, tag(12101)},
		{"QX28TEXGIFTSTORE12203", ShopGoods::COINS_FOR_300, tag(12203)},
		{"QX28TEXGIFTSTORE12103", ShopGoods::COINS_FOR_980, tag(12103)},
	};

	// The packs below can be looked up only while they are offered.
	Ask("game", "get_gift_store_shelves");
	for(int cannon : {CannonLevel::X80, CannonLevel::X1000, CannonLevel::X1500, CannonLevel::X25000}) {
		server->account.Write(Saved::BEST_CANNON, cannon);
		// Sixty coupons buy about 375 shots. A shot counts as at least 1000 coins, so weak cannons
		// still get 375,000.
		EXPECT_NEAR(coinsOf(ShopGoods::COINS_FOR_60) / double(max<int64_t>(Economy::ShotCost(server->account), 1000)), 375, 2) << cannon;
		for(const auto &[pack, shelf, times] : PACKS)
			EXPECT_NEAR(coinsForACoupon(pack) / coinsForACoupon(shelf), times, 0.01) << pack << ", " << cannon;
	}

	// The golden wing raises the coins of each purchase.
	const double before = coinsOf(ShopGoods::COINS_FOR_6480);
	// With this level of the relic, the same product holds 8 percent more coins.
	server->account.Write(Relics::SavedLevel(ItemId::RELIC_WING), 2);
	EXPECT_NEAR(coinsOf(ShopGoods::COINS_FOR_6480), before * 1.08, 1);
}

TEST_F(ShopTest, ForgeCrystalsAreSoldToWhoHasAForge)
{
	// The two cannons on either side of the limit: the pack is missing with the first and listed
	// with the second.
	for(int cannon : {CannonLevel::WITH_FORGE - 1, CannonLevel::WITH_FORGE}) {
		server->account.Write(Saved::BEST_CANNON, cannon);
		Receive();
		Ask("game", "get_gift_store_shelves");
		EXPECT_EQ(Receive().find(ShopGoods::CRYSTAL_PACK) != Text::npos, cannon == CannonLevel::WITH_FORGE);
	}
}

TEST_F(ShopTest, TheMonthCardHasADotUntilItsGiftIsTaken)
{
	// Asks the server for the dot's present state, without a message to the client.
	auto isDue = [&] { return server->Feature<RedDots>().IsShown("month_card"); };
	EXPECT_FALSE(isDue());
	server->account.Set(CurrencyId::COUPONS, 10'000);
	Ask("store_fish", "buy", {{"prodId", ShopGoods::MONTH_CARD}});
	EXPECT_TRUE(isDue());
	Ask("game", "member_daily_reward");
	EXPECT_FALSE(isDue());
}

namespace {
// The contents of a purchase. The worth of items counts as coins.
struct BoughtGoods {
	// The player's best cannon after it.
	int cannon;
	// The coupons that are gone after the purchase. It is 0 if nothing was bought with them.
	int64_t price;
	double coins, diamonds;
};

// Buys one product in a new sandbox, so that no earlier purchase, offer or limit has an effect on
// the result. The worth is the difference between the account before and after.
BoughtGoods BuyProduct(const Text &id, int cannon)
{
	constexpr int64_t PLENTY = 10'000;
	Obj<Sandbox> shop = New<Sandbox>();
	Account &account = shop->account;
	account.Write(Saved::BEST_CANNON, cannon);
	account.Set(CurrencyId::COUPONS, PLENTY);
	// Starts the timed offers. Without these requests their packs couldn't be bought.
	for(const char *look : {"get_gift_store_shelves", "weapon_privilege", "gift_level_up_get_info"})
		shop->Ask("game", look);

	Account::Counts before = account.ItemCounts();
	shop->Ask("store_fish", "buy", {{"prodId", id}});
	// The cannon is read after the purchase, as some packs bring a stronger one, and the caller
	// compares with the shelf of that cannon.
	BoughtGoods bought{
		.cannon = account.Read(Saved::BEST_CANNON),
		.price = PLENTY - account.Count(CurrencyId::COUPONS),
		.coins = double(account.Coins() - before[CurrencyId::COINS]),
		.diamonds = double(account.Count(CurrencyId::DIAMONDS) - before[CurrencyId::DIAMONDS]),
	};
	// Adds the items to the coins at their value for this account. An item that is new to the
	// player counts from 0.
	for(const auto &[itemId, count] : account.ItemCounts()) {
		if(ItemId::IsItem(itemId))
			bought.coins += Economy::ValueOfItem(account, itemId, double(count - before[itemId]));
	}
	return bought;
}
}

// Counts everything that a pack delivers at once. A pack with a stronger cannon is compared with the shelf for that cannon.
TEST_F(ShopTest, APackIsWorthMoreThanTheShelfAndNotMuchMore)
{
	// Coins by cannon and price, and diamonds by price alone. They are the measure for the packs
	// below.
	map<int, map<int64_t, double>> coins;
	map<int64_t, double> diamonds;
	// Holds more cannons than the loop that judges the packs, because a pack may lift the player
	// to one of the others. A cannon that is missing here would make the lookup below throw.
	for(int cannon : {CannonLevel::X100, CannonLevel::X1500, CannonLevel::X3000, CannonLevel::X8000, CannonLevel::X10000,
			CannonLevel::X25000, CannonLevel::X50000}) {
		for(const Text &id : Config::products.rows.Keys()) {
			const BoughtGoods bought = BuyProduct(id, cannon);
			if(id.starts_with("QX28TEXC"))
				coins[cannon][bought.price] = bought.coins;
			else if(id.starts_with("QX28TEXD"))
				diamonds[bought.price] = bought.diamonds;
		}
	}

	// The goods that a shelf gives for that price, at the rate of the packet with the nearest price.
	auto onShelf = [](const map<int64_t, double> &packets, int64_t price) {
		// Scales the nearest packet to the price: if 60 coupons bring 375,000 coins, 90 coupons
		// are worth 562,500.
		auto [at, brings] = *ranges::min_element(packets, {}, [&](const auto &packet) { return abs(packet.first - price); });
		return brings * double(price) / double(at);
	};

	for(int cannon : {CannonLevel::X100, CannonLevel::X1500, CannonLevel::X8000, CannonLevel::X25000}) {
		int packs = 0;
		for(const Text &id : Config::products.rows.Keys()) {
			const BoughtGoods bought = BuyProduct(id, cannon);
			// Leaves out what costs no coupons or couldn't be bought, what brings no coins, and
			// the month card.
			if(!bought.price || bought.coins <= 0 || Config::DeliveryOf(id) == "month_card")
				continue;

			// Each part is a share of what the whole price would buy on its shelf, so 1 means
			// exactly as good as the shelf.
			const double worth = bought.coins / onShelf(coins.at(bought.cannon), bought.price) +
				bought.diamonds / onShelf(diamonds, bought.price);
			const bool isPack = !id.starts_with("QX28TEXC");
			packs += isPack;
			// A packet of coins only has to match its shelf, while a pack has to be better by a
			// fifth.
			EXPECT_GE(worth, isPack ? 1.2 : 1) << id << " brings less than the shelf for the same price, with the cannon " << cannon;
			EXPECT_LE(worth, Config::DeliveryOf(id) == "first_purchase" ? 3.45 : 3.05)
				<< id << ", " << cannon << ": the first one is the best";
		}
		// Makes sure that the filter above hasn't skipped nearly all of the packs.
		EXPECT_GT(packs, 8);
	}
}

TEST_F(ShopTest, AnOfferThatHasRunOutIsGone)
{
	const Text PACK = ShopGoods::WELCOME_PACK;
	const Text CANNON_PACK = "QX28_GIFT_LEVEL_UP_01";
	const Text FORGE_PACK = "QX28WH009810001";
	// The page that the client sees and the goods that the cashier would sell have to agree,
	// whether the offer is there or not.
	auto isOffered = [&](const char *action, const Text &what) {
		Ask("game", action);
		const bool isListed = Receive(3).find(what) != string::npos;
		EXPECT_EQ(isListed, bool(server->Feature<Cashier>().FindGoods(what))) << what;
		return isListed;
	};

	// The hours add up, so the checks happen after 0, 3 and 27 hours. The first round starts the
	// offers, and the later ones must not start them again.
	for(auto [hours, isThere] : {pair(0, true), {3, false}, {24, false}}) {
		Sandbox::SkipTime(hours * DateTime::HOUR_SECONDS);
		EXPECT_EQ(isOffered("get_gift_store_shelves", PACK), isThere) << hours;
		EXPECT_EQ(isOffered("gift_level_up_get_info", CANNON_PACK), isThere) << hours;
		EXPECT_EQ(isOffered("weapon_privilege", FORGE_PACK), isThere) << hours;
	}

	// Takes back all 27 hours, so the clock stands again where the first offer began.
	Sandbox::SkipTime(-27 * DateTime::HOUR_SECONDS);
	server->account.Write(Saved::BEST_CANNON, CannonLevel::X3000);
	EXPECT_TRUE(isOffered("gift_level_up_get_info", "QX28_GIFT_LEVEL_UP_02")) << "the next one has its own time";
}

// The shop shows what it hands over.
TEST_F(ShopTest, MoneyBuysMoreForWhoHasComeFar)
{
	server->account.ResetToFirstVisit();
	// Level 10 gets 375,000 coins for 60 coupons, and level 110 gets 660,000, or 1.76 times as
	// many.
	for(auto [level, coins] : {pair(10, 375'000), {110, 660'000}}) {
		LevelProgress progress = server->account.Read(Saved::LEVEL_PROGRESS);
		progress.level = level;
		server->account.Write(Saved::LEVEL_PROGRESS, progress);
		Ask("game", "prod_list");
		EXPECT_NE(Receive().find("\"final_num\":" + to_string(coins)), Text::npos) << level;
		EXPECT_EQ(server->Feature<Cashier>().FindGoods(ShopGoods::COINS_FOR_60)->content.at(CurrencyId::COINS), coins);
	}
}
