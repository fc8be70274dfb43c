#include "Answer.h"
#include "CannonId.h"
#include "Cashier.h"
#include "Config.h"
#include "FeatureNotes.h"
#include "Files.h"
#include "ItemId.h"
#include "Items.h"
#include "Levels.h"
#include "Me.h"
#include "Products.h"
#include "RedDots.h"
#include "ServerDay.h"
#include "Time.h"
#include "Weapons.h"
#include "Wings.h"
#include "Worth.h"

using namespace std;
using namespace Rivu;

ANSWER("test_buy")
{
	const bool isPaid = account.Charge(Account::COINS, params.At("price").As<int64_t>());
	if(isPaid)
		account.AddRewards({{{"name", Account::LOCK}, {"count", 2}}});
	Reply({{"code", isPaid ? 0 : 1}});
}

ANSWER("test_buy@28") { SendLater(1, "sold", Json::Object()); }

namespace {
// The shop's products that these tests buy. Coins are named by their price in coupons.
struct ShopGoods {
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
}

struct SandboxTest : testing::Test {
	static void SetUpTestSuite()
	{
		Paths::SetPackaged(Paths::Root() + "content/");
		Config::Init();
	}

	void Ask(const char *cmd, const char *action, Json params = Json::Object())
	{
		params.Set("action", action);
		server->OnRequest({{"cmd", cmd}, {"params", params}});
	}

	// Everything that the server sends within that time.
	Text Hear(double seconds = 0.1)
	{
		for(double end = Time::RealTime() + seconds; Time::RealTime() < end; server->Update())
			Time::Advance(0.02f);
		return exchange(heard, "");
	}

	// The result in the server's next message with that action.
	Json HearResult(const char *action)
	{
		istringstream messages(Hear());
		for(Text line; getline(messages, line);) {
			const Json result = Json::Parse(line).At("result");
			if(result.IsObject() && result.At("action").ToText() == action)
				return result;
		}
		ADD_FAILURE() << "nothing was heard of " << action;
		return Json::Object();
	}

	Text heard;
	Obj<Sandbox> server = New<Sandbox>("", [this](Json message) { heard += message.Dump() + "\n"; });
};

TEST_F(SandboxTest, APurchaseIsAnsweredAndTheBooksTellOfIt)
{
	server->account.Set(Account::COINS, 100);
	server->account.Set(Account::LOCK, 0);
	Hear();
	Ask("test", "buy", {{"price", 70}});
	EXPECT_EQ(Hear(), R"({"cmd":"test","result":{"gameId":28,"action":"buy","code":0}}
{"cmd":"chg","result":{"gameId":28,"userId":10001,"ud":{"chip":30},"itm":{"item:13101":2},"won":{"item:13101":2}}}
)");
	Ask("test", "buy", {{"price", 70}});
	EXPECT_EQ(Hear(), "{\"cmd\":\"test\",\"result\":{\"gameId\":28,\"action\":\"buy\",\"code\":1}}\n")
		<< "too little, and nothing has changed";
	Ask("test", "buy", {{"gameId", FISH_GAME}});
	EXPECT_EQ(Hear(), "") << "later";
	EXPECT_EQ(Hear(1), "{\"cmd\":\"sold\",\"result\":{\"gameId\":28}}\n");
}

TEST_F(SandboxTest, ThatNothingCanBeKeptIsToldOnce)
{
	server = New<Sandbox>("/dev/full/books.json", server->receiver);
	Text messages = Hear(60);
	EXPECT_NE(messages.find("string_devicefull"), Text::npos);
	EXPECT_EQ(messages.find("string_devicefull"), messages.rfind("string_devicefull"));
	Log::TakeLines();
}

TEST_F(SandboxTest, WhatWasDrawnIsKeptBeforeItIsTold)
{
	const Text file = Paths::Join(Paths::Persistent(), "drawn.json");
	Files::Remove(file);
	server = New<Sandbox>(file, server->receiver);
	Hear(0.7);
	Ask("slots_login_reward", "do_lottery_by_free");
	while(Hear(0.02).find("dices") == Text::npos)
		;
	EXPECT_EQ(Account(file).Coins(), server->account.Coins()) << "who starts again now would throw once more";
}

TEST_F(SandboxTest, TheDrawForVipsGivesBackLessThanItTakes)
{
	constexpr int DRAWS = 300;
	auto draw = [&](int64_t stake) { Ask("game", "slot_chip_lottery_do_lottery", {{"bet_chip", stake}}); };

	for(int cannon : {CannonId::FIRST, CannonId::X1000, CannonId::X10000, CannonId::X100000}) {
		server->account.Write(Notes::BEST_CANNON, cannon);
		Hear();
		Ask("game", "slot_chip_lottery_get_info", {{"bet_chip", 0}});
		const Json info = HearResult("slot_chip_lottery_get_info").At("info");
		ASSERT_TRUE(info.IsObject());
		const Json stakes = info.At("bet_scope");
		double back = 0;

		for(const Json &stake : stakes.Items()) {
			double won = 0;
			for(int i = 0; i < DRAWS; ++i) {
				server->account.Set(Account::COINS, stake.As<int64_t>());
				server->account.Write(ServerDay::TODAY, Json());
				map<Text, int64_t> before = server->account.ItemCounts();
				draw(stake.As<int64_t>());
				ASSERT_EQ(server->account.Coins(), 0);
				for(int item = ItemId::LASER1; item <= ItemId::NBOMB; ++item) {
					won += Worth::ValueOfItem(server->account, item,
						double(server->account.Count(Account::Item(item)) - before[Account::Item(item)]));
				}
			}
			back += won / DRAWS / stake.As<double>() / stakes.Size();
		}

		EXPECT_LT(back, 1) << cannon;
		EXPECT_GT(back, 0.7) << cannon;
	}

	server->account.Write(Notes::VIP, {});
	server->account.Set(Account::COINS, 1'000'000'000);
	draw(3'000'000);
	EXPECT_EQ(server->account.Coins(), 1'000'000'000);
}

TEST_F(SandboxTest, DataFilesSayWhatTheBooksHoldAndWhatWasAsked)
{
	server->account.Set(Account::COINS, 123);
	Hear();
	Ask("user_info", "");
	EXPECT_NE(Hear().find(R"("name":"Player1","chip":123,)"), string::npos);
	Ask("../player", "");
	Ask("nobody", "knows");
	EXPECT_EQ(Hear(), "");
	Log::TakeLines();
}

TEST_F(SandboxTest, TellsWhatWaitsAndWhenItHasGone)
{
	Ask("module_tip", "update");
	EXPECT_NE(Hear().find(R"("name":"message")"), string::npos);
	EXPECT_EQ(Hear(2), "");
	for(int letter : {1, 2, 3})
		Ask("message", "read", {{"msgid", letter}, {"typeid", letter == 3 ? 4 : 1}});
	EXPECT_EQ(Hear(1.2).find(R"("name":"message")"), string::npos) << "something still lies in the first one";
	Ask("message", "receive", {{"msgid", 1}, {"typeid", 1}});
	constexpr const char *NO_DOT =
		R"({"cmd":"module_tip","result":{"gameId":28,"action":"update","modules":[{"name":"message","type":0,"count":0,"needReport":0}]}})";
	EXPECT_NE(Hear(1.2).find(NO_DOT), string::npos);
}

TEST_F(SandboxTest, AllWingsAreGivenBySomething)
{
	const double opened = Sandbox::StartTime();
	Account &account = server->account;
	for(const Text &thing : {Account::Item(ItemId::WING_WIND), Account::Item(ItemId::WING_ICE)})
		account.Set(thing, 0);
	account.Set(Account::MEDALS, 10'000);

	for(int day = 0; day < 62; ++day, Sandbox::SkipTime(ServerDay::DAY_SECONDS)) {
		Ask("month_checkin_fish", "checkin_new");
		account.Set(Account::COOKIE, 100);
		Ask("activity_fish", "theme_exchange_reward", {{"theme_exchange_id", "5"}});
	}

	for(const char *goods : {"MEDALX300X07", "MEDALX400X08"}) {
		Ask("store_fish", "buy", {{"prodId", goods}});
		Hear(0);
		Ask("game", "prod_list");
		EXPECT_EQ(Hear().find(Text(R"("id":")") + goods), Text::npos) << "nobody needs them twice";
	}

	account.Set(Account::TORPEDO_SHARK, 1000);
	for(int shot = 0; shot < 100; ++shot)
		Ask("game", "hitNian", {{"hitTimes", 10}});
	for(int box = ItemId::ToServer(ItemId::WINGBOX_ICE); box <= ItemId::ToServer(ItemId::WINGBOX_LIGHT); ++box) {
		for(int64_t left = account.Count("item:" + to_string(box)); left > 0; --left)
			Ask("game", "use_wing_box", {{"itemId", box}});
	}

	server->Feature<Wings>().ConvertHours();
	for(int32_t wing : Config::configWingsDic.rows.Keys())
		EXPECT_TRUE(account.Read(FeatureNotes::WINGS).Has(to_string(10000 + wing))) << wing;
	Sandbox::SetStartTime(opened);
}

TEST(AccountTest, SurviveARestart)
{
	Text file = testing::TempDir() + "books.json";
	filesystem::remove(file);
	{
		Account account(file);
		account.Set(Account::LOCK, 5);
		account.Write(Notes::NAME, "Mia");
	}

	EXPECT_EQ(Account(file).Count(Account::LOCK), 5);
	EXPECT_EQ(Account(file).Read(Notes::NAME), "Mia");
	{
		Account account(file);
		account.Set(Account::LOCK, 6);
	}

	ofstream(file) << "{ half";
	EXPECT_EQ(Account(file).Count(Account::LOCK), 5) << "the ones before serve";
	EXPECT_EQ(Files::ReadText(file + ".broken"), "{ half");
	ofstream(file) << "{ half";
	EXPECT_GT(Account(file).Coins(), 0) << "a new player";
	EXPECT_EQ(Files::ReadText(file + ".broken"), "{ half");
	Log::TakeLines();
}

TEST_F(SandboxTest, OldBooksGoOnWithWhatIsNewAndNewerOnesAreLeftAlone)
{
	const Text file = Paths::Join(Paths::Persistent(), "version.json");
	ofstream(file)
		<< R"({"things": {"user:chip": 7}, "notes": )"
		   R"({"slotsLevel": {"user_level": 100, "user_level_exp": 5, "max_level": 100, "next_level_gain": []}, "machine308": 5}})";
	server = New<Sandbox>(file, server->receiver);
	EXPECT_EQ(server->account.Coins(), 7);
	EXPECT_TRUE(server->account.notes.At(Levels::PROGRESS.name).Has("task_system_open")) << "as a newcomer has it";
	Ask("game_data", "");
	EXPECT_NE(Hear().find(R"("max_level":500)"), Text::npos);
	EXPECT_TRUE(Levels::AddStake(*server, 5)) << "he goes on";
	Ask("hall", "get_slot_game_list");
	EXPECT_NE(Hear().find("RezivivEdod"), Text::npos) << "though nobody can read what he last played there";

	const Text newer = R"({"form": 1000, "things": {"user:chip": {"much": 7}}, "notes": {}})";
	ofstream(file) << newer;
	EXPECT_TRUE(Account::IsFromNewerVersion(file));
	EXPECT_THROW(Account{file}, Error);
	EXPECT_EQ(Files::ReadText(file), newer);
	EXPECT_FALSE(Files::Exists(file + ".broken"));
	Log::TakeLines();
}

TEST_F(SandboxTest, WhatWasPaidComesOnceAndWhenThePlayerIsIn)
{
	int visit = 1;
	server->getVisitNumber = [&] { return visit; };
	Ask("game", "prod_list");
	Ask("store_fish", "order_transaction", {{"prodId", ShopGoods::COUPONS_FOR_MONEY}});
	Text order = server->account.Read(FeatureNotes::OPEN_ORDERS).Members().At(0).name;
	EXPECT_NE(Hear().find("\"orderId\":\"" + order + "\""), string::npos);

	visit = 0;
	server->Feature<Cashier>().ConfirmPayment(order);
	EXPECT_EQ(Hear(3), "") << "he is away";
	visit = 2;
	EXPECT_EQ(Hear(3), "") << "he is on his way in";

	int64_t coupons = server->account.Count(Account::COUPONS);
	Ask("game", "prod_list");
	const Text beginning = R"({"cmd":"prod_delivery","result":{"gameId":28,"prodId":"QX28T000601","content2":{"conch":60},"orderId":")";
	EXPECT_NE(Hear(3).find(beginning + order + R"("}})"), string::npos);
	EXPECT_EQ(server->account.Count(Account::COUPONS), coupons + 60);

	server->Feature<Cashier>().ConfirmPayment(order);
	EXPECT_EQ(Hear(3), "");
	EXPECT_EQ(server->account.Count(Account::COUPONS), coupons + 60);
	Log::TakeLines();
}

TEST_F(SandboxTest, PacksAreSoldOnceADayOrOnceInALife)
{
	const Text A_DAY = ShopGoods::DAILY_PACK, ONCE = ShopGoods::WELCOME_PACK;
	auto &cashier = server->Feature<Cashier>();

	server->account.Set(Account::COUPONS, 10'000);
	for(const Text &pack : {A_DAY, ONCE}) {
		ASSERT_TRUE(cashier.FindGoods(pack)) << pack;
		EXPECT_TRUE(cashier.Buy(*cashier.FindGoods(pack)));
		EXPECT_FALSE(cashier.FindGoods(pack)) << pack;
	}

	// Packs that are sold out still show the coins that they have paid.
	auto announcedCoins = [&](const Text &pack) {
		Hear();
		Ask("game", "get_gift_store_shelves");
		for(const Json &offer : HearResult("get_gift_store").At("gift_list").Items()) {
			if(offer.At("productId").ToText() == pack)
				return offer.At("chip_count").As<int64_t>();
		}
		return int64_t(0);
	};

	const int64_t paid = announcedCoins(ONCE);
	server->account.Write(Notes::BEST_CANNON, CannonId::X25000);
	EXPECT_EQ(announcedCoins(ONCE), paid);
	Sandbox::SkipTime(ServerDay::DAY_SECONDS);
	EXPECT_GT(announcedCoins(A_DAY), paid);
	EXPECT_TRUE(cashier.FindGoods(A_DAY));
	EXPECT_FALSE(cashier.FindGoods(ONCE));
	Sandbox::SkipTime(-ServerDay::DAY_SECONDS);
}

TEST_F(SandboxTest, WhateverCostsCouponsIsAPurchaseAndMedalsAreNone)
{
	auto bought = [&](const char *cmd, const char *action, const Json &params) {
		int64_t before = server->Feature<Cashier>().PurchaseCount();
		Ask(cmd, action, params);
		return server->Feature<Cashier>().PurchaseCount() - before;
	};
	server->account.Set(Account::COUPONS, 1000);
	server->account.Set(Account::MEDALS, 1000);
	EXPECT_EQ(bought("store_fish", "buy", {{"prodId", ShopGoods::COINS_FOR_60}}), 1);
	EXPECT_EQ(bought("game", "piggy_bank_buy", Json::Object()), 1);
	EXPECT_EQ(bought("growth_gift", "buy", {{"packageId", 1}}), 1);
	EXPECT_EQ(bought("growth_gift", "buy", {{"packageId", 1}}), 0) << "he has it";
	EXPECT_EQ(bought("store_fish", "buy", {{"prodId", "MEDALX10X01"}}), 0);
	EXPECT_EQ(server->account.Count(Account::MEDALS), 990);
}

TEST_F(SandboxTest, MoneyBuysAsManyShotsWithEachCannonAndPacksHoldWhatTheirTagsSay)
{
	auto coinsOf = [&](const char *id) { return server->Feature<Cashier>().FindGoods(id)->content.At(Account::COINS).As<double>(); };
	auto coinsForACoupon = [&](const char *id) { return coinsOf(id) / double(server->Feature<Cashier>().FindGoods(id)->price); };
	auto tag = [](int pack) { return Config::GetStoreConfig(pack)->percent; };

	const struct {
		const char *pack, *shelf;
		double times;
	} PACKS[] = {
		{ShopGoods::FIRST_PURCHASE, ShopGoods::COINS_FOR_60, 2.5},
		{ShopGoods::WELCOME_PACK, ShopGoods::COINS_FOR_60, tag(12101)},
		{"QX28TEXGIFTSTORE12203", ShopGoods::COINS_FOR_300, tag(12203)},
		{"QX28TEXGIFTSTORE12103", ShopGoods::COINS_FOR_980, tag(12103)},
	};

	Ask("game", "get_gift_store_shelves");
	for(int cannon : {CannonId::X80, CannonId::X1000, CannonId::X1500, CannonId::X25000}) {
		server->account.Write(Notes::BEST_CANNON, cannon);
		EXPECT_NEAR(coinsOf(ShopGoods::COINS_FOR_60) / double(max<int64_t>(Worth::ShotCost(server->account), 1000)), 375, 2) << cannon;
		for(const auto &[pack, shelf, times] : PACKS)
			EXPECT_NEAR(coinsForACoupon(pack) / coinsForACoupon(shelf), times, 0.01) << pack << ", " << cannon;
	}

	// The golden wing raises the coins of each purchase.
	double before = coinsOf(ShopGoods::COINS_FOR_6480);
	server->account.Write(FeatureNotes::RelicLevel(ItemId::RELIC_WING), 2);
	EXPECT_NEAR(coinsOf(ShopGoods::COINS_FOR_6480), before * 1.08, 1);
}

TEST_F(SandboxTest, ForgeCrystalsAreSoldToWhoHasAForge)
{
	for(int cannon : {CannonId::FIRST_FORGED - 1, CannonId::FIRST_FORGED}) {
		server->account.Write(Notes::BEST_CANNON, cannon);
		Hear();
		Ask("game", "get_gift_store_shelves");
		EXPECT_EQ(Hear().find(ShopGoods::CRYSTAL_PACK) != Text::npos, cannon == CannonId::FIRST_FORGED);
	}
}

TEST_F(SandboxTest, TheMonthCardHasADotUntilItsGiftIsTaken)
{
	auto isDue = [&] { return server->Feature<RedDots>().IsShown("month_card"); };
	EXPECT_FALSE(isDue());
	server->account.Set(Account::COUPONS, 10'000);
	Ask("store_fish", "buy", {{"prodId", ShopGoods::MONTH_CARD}});
	EXPECT_TRUE(isDue());
	Ask("game", "member_daily_reward");
	EXPECT_FALSE(isDue());
}

namespace {
// What a purchase has brought. The worth of items counts as coins.
struct BoughtGoods {
	// The player's best cannon after it.
	int cannon;
	int64_t price;
	double coins, diamonds;
};

BoughtGoods BuyProduct(const Text &id, int cannon)
{
	constexpr int64_t PLENTY = 10'000;
	Obj<Sandbox> shop = New<Sandbox>();
	Account &account = shop->account;
	account.Write(Notes::BEST_CANNON, cannon);
	account.Set(Account::COUPONS, PLENTY);
	for(const char *look : {"get_gift_store_shelves", "weapon_privilege", "gift_level_up_get_info"})
		shop->OnRequest({{"cmd", "game"}, {"params", {{"action", look}, {"gameId", FISH_GAME}}}});

	map<Text, int64_t> before = account.ItemCounts();
	shop->OnRequest({{"cmd", "store_fish"}, {"params", {{"action", "buy"}, {"gameId", FISH_GAME}, {"prodId", id}}}});
	BoughtGoods bought{
		.cannon = account.Read(Notes::BEST_CANNON),
		.price = PLENTY - account.Count(Account::COUPONS),
		.coins = double(account.Coins() - before[Account::COINS]),
		.diamonds = double(account.Count(Account::DIAMONDS) - before[Account::DIAMONDS]),
	};
	for(const auto &[itemName, count] : account.ItemCounts()) {
		if(const int item = Account::ItemIdOf(itemName))
			bought.coins += Worth::ValueOfItem(account, item, double(count - before[itemName]));
	}
	return bought;
}
}

// Counts everything that a pack delivers at once. A pack with a stronger cannon is compared with the shelf for that cannon.
TEST_F(SandboxTest, APackIsWorthMoreThanTheShelfAndNotMuchMore)
{
	map<int, map<int64_t, double>> coins;
	map<int64_t, double> diamonds;
	for(int cannon :
		{CannonId::X100, CannonId::X1500, CannonId::X3000, CannonId::X8000, CannonId::X10000, CannonId::X25000, CannonId::X50000}) {
		for(const Text &id : Config::products.rows.Keys()) {
			const BoughtGoods bought = BuyProduct(id, cannon);
			if(id.starts_with("QX28TEXC"))
				coins[cannon][bought.price] = bought.coins;
			else if(id.starts_with("QX28TEXD"))
				diamonds[bought.price] = bought.diamonds;
		}
	}

	// The goods for so many coupons, at the rate of the packet with the nearest price.
	auto onShelf = [](const map<int64_t, double> &packets, int64_t price) {
		auto [at, brings] = *ranges::min_element(packets, {}, [&](const auto &packet) { return abs(packet.first - price); });
		return brings * double(price) / double(at);
	};

	for(int cannon : {CannonId::X100, CannonId::X1500, CannonId::X8000, CannonId::X25000}) {
		int packs = 0;
		for(const Text &id : Config::products.rows.Keys()) {
			const BoughtGoods bought = BuyProduct(id, cannon);
			if(!bought.price || bought.coins <= 0 || Config::DeliveryOf(id) == "month_card")
				continue;
			const double worth = bought.coins / onShelf(coins.at(bought.cannon), bought.price) +
				bought.diamonds / onShelf(diamonds, bought.price);
			const bool isPack = !id.starts_with("QX28TEXC");
			packs += isPack;
			EXPECT_GE(worth, isPack ? 1.2 : 1) << id << ", " << cannon;
			EXPECT_LE(worth, Config::DeliveryOf(id) == "first_purchase" ? 3.45 : 3.05)
				<< id << ", " << cannon << ": the first one is the best";
		}
		EXPECT_GT(packs, 8);
	}
}

TEST_F(SandboxTest, AnOfferThatHasRunOutIsGone)
{
	const Text PACK = ShopGoods::WELCOME_PACK, CANNON = "QX28_GIFT_LEVEL_UP_01", PRIVILEGE = "QX28WH009810001";
	auto isOffered = [&](const char *action, const Text &what) {
		Ask("game", action);
		const bool isListed = Hear(3).find(what) != string::npos;
		EXPECT_EQ(isListed, bool(server->Feature<Cashier>().FindGoods(what))) << what;
		return isListed;
	};

	for(auto [hours, isThere] : {pair(0, true), {3, false}, {24, false}}) {
		Sandbox::SkipTime(hours * DateTime::HOUR_SECONDS);
		EXPECT_EQ(isOffered("get_gift_store_shelves", PACK), isThere) << hours;
		EXPECT_EQ(isOffered("gift_level_up_get_info", CANNON), isThere) << hours;
		EXPECT_EQ(isOffered("weapon_privilege", PRIVILEGE), isThere) << hours;
	}

	Sandbox::SkipTime(-27 * DateTime::HOUR_SECONDS);
	server->account.Write(Notes::BEST_CANNON, CannonId::X3000);
	EXPECT_TRUE(isOffered("gift_level_up_get_info", "QX28_GIFT_LEVEL_UP_02")) << "the next one has its own time";
}
