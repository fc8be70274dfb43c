#include "TalkingSandbox.h"
#include "client/core/CannonLevel.h"
#include "client/core/ItemId.h"
#include "client/player/Me.h"
#include "client/tables/Weapons.h"
#include "engine/system/Files.h"
#include "sandbox/Answer.h"
#include "sandbox/account/Account.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Wings.h"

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

struct SandboxTest : TalkingSandbox {};

TEST_F(SandboxTest, APurchaseIsAnsweredAndNotedInTheAccount)
{
	server->account.Set(Account::COINS, 100);
	server->account.Set(Account::LOCK, 0);
	Receive();
	Ask("test", "buy", {{"price", 70}});
	EXPECT_EQ(Receive(), R"({"cmd":"test","result":{"gameId":28,"action":"buy","code":0}}
{"cmd":"chg","result":{"gameId":28,"userId":10001,"ud":{"chip":30},"itm":{"item:13101":2},"won":{"item:13101":2}}}
)");

	Ask("test", "buy", {{"price", 70}});
	EXPECT_EQ(Receive(), "{\"cmd\":\"test\",\"result\":{\"gameId\":28,\"action\":\"buy\",\"code\":1}}\n")
		<< "too little, and nothing has changed";

	Ask("test", "buy", {{"gameId", FISH_GAME}});
	EXPECT_EQ(Receive(), "") << "later";
	EXPECT_EQ(Receive(1), "{\"cmd\":\"sold\",\"result\":{\"gameId\":28}}\n");
}

TEST_F(SandboxTest, AFailedSaveIsReportedOnce)
{
	RestartWith("/dev/full/books.json");
	const Text messages = Receive(60);
	EXPECT_NE(messages.find("string_devicefull"), Text::npos);
	EXPECT_EQ(messages.find("string_devicefull"), messages.rfind("string_devicefull"));
	Log::TakeLines();
}

TEST_F(SandboxTest, DrawsAreSavedBeforeTheyAreSent)
{
	const Text file = Paths::Join(Paths::Persistent(), "drawn.json");
	Files::Remove(file);
	RestartWith(file);
	Receive(0.7);
	Ask("slots_login_reward", "do_lottery_by_free");
	while(Receive(0.02).find("dices") == Text::npos)
		;
	EXPECT_EQ(Account(file).Coins(), server->account.Coins()) << "who starts again now would throw once more";
}

TEST_F(SandboxTest, TheDrawForVipsGivesBackLessThanItTakes)
{
	constexpr int DRAWS = 300;
	auto draw = [&](int64_t stake) { Ask("game", "slot_chip_lottery_do_lottery", {{"bet_chip", stake}}); };

	for(int cannon : {CannonLevel::FIRST, CannonLevel::X1000, CannonLevel::X10000, CannonLevel::X100000}) {
		server->account.Write(Saved::BEST_CANNON, cannon);
		Receive();
		Ask("game", "slot_chip_lottery_get_info", {{"bet_chip", 0}});
		const Json info = ReceiveResult("slot_chip_lottery_get_info").At("info");
		ASSERT_TRUE(info.IsObject());
		const Json stakes = info.At("bet_scope");
		double back = 0;

		for(const Json &stake : stakes.Items()) {
			double won = 0;
			for(int i = 0; i < DRAWS; ++i) {
				server->account.Set(Account::COINS, stake.As<int64_t>());
				server->account.Write(DailyValues::TODAY, Json());
				map<Text, int64_t> before = server->account.ItemCounts();
				draw(stake.As<int64_t>());
				ASSERT_EQ(server->account.Coins(), 0);
				for(int item = ItemId::LASER1; item <= ItemId::NBOMB; ++item) {
					won += Economy::ValueOfItem(server->account, item,
						double(server->account.Count(Account::Item(item)) - before[Account::Item(item)]));
				}
			}
			back += won / DRAWS / stake.As<double>() / stakes.Size();
		}

		EXPECT_LT(back, 1) << cannon;
		EXPECT_GT(back, 0.7) << cannon;
	}

	server->account.Write(Saved::DOLLARS_PAID, 0);
	server->account.Set(Account::COINS, 1'000'000'000);
	draw(3'000'000);
	EXPECT_EQ(server->account.Coins(), 1'000'000'000);
}

TEST_F(SandboxTest, DataFilesFillInSavedValuesAndParameters)
{
	server->account.Set(Account::COINS, 123);
	Receive();
	Ask("user_info", "");
	EXPECT_NE(Receive().find(R"("name":"Player1","chip":123,)"), string::npos);
	Ask("../player", "");
	Ask("nobody", "knows");
	EXPECT_EQ(Receive(), "");
	Log::TakeLines();
}

TEST_F(SandboxTest, SendsRedDotsThatComeAndGo)
{
	Ask("module_tip", "update");
	EXPECT_NE(Receive().find(R"("name":"message")"), string::npos);
	EXPECT_EQ(Receive(2), "");
	for(int letter : {1, 2, 3})
		Ask("message", "read", {{"msgid", letter}, {"typeid", letter == 3 ? 4 : 1}});
	EXPECT_EQ(Receive(1.2).find(R"("name":"message")"), string::npos) << "something still lies in the first one";
	Ask("message", "receive", {{"msgid", 1}, {"typeid", 1}});
	constexpr const char *NO_DOT =
		R"({"cmd":"module_tip","result":{"gameId":28,"action":"update","modules":[{"name":"message","type":0,"count":0,"needReport":0}]}})";
	EXPECT_NE(Receive(1.2).find(NO_DOT), string::npos);
}

TEST_F(SandboxTest, AllWingsAreGivenBySomething)
{
	Account &account = server->account;
	for(const Text &itemName : {Account::Item(ItemId::WING_WIND), Account::Item(ItemId::WING_ICE)})
		account.Set(itemName, 0);
	account.Set(Account::MEDALS, 10'000);

	for(int day = 0; day < 62; ++day, Sandbox::SkipTime(ServerDay::DAY_SECONDS)) {
		Ask("month_checkin_fish", "checkin_new");
		account.Set(Account::COOKIE, 100);
		Ask("activity_fish", "theme_exchange_reward", {{"theme_exchange_id", "5"}});
	}

	for(const char *goods : {"MEDALX300X07", "MEDALX400X08"}) {
		Ask("store_fish", "buy", {{"prodId", goods}});
		Receive(0);
		Ask("game", "prod_list");
		EXPECT_EQ(Receive().find(Text(R"("id":")") + goods), Text::npos) << "nobody needs them twice";
	}

	account.Set(Account::TORPEDO_SHARK, 1000);
	for(int shot = 0; shot < 100; ++shot)
		Ask("game", "hitNian", {{"hitTimes", 10}});
	for(int box = ItemId::WINGBOX_ICE; box <= ItemId::WINGBOX_LIGHT; ++box) {
		for(int64_t left = account.Count(Account::Item(box)); left > 0; --left)
			Ask("game", "use_wing_box", {{"itemId", ItemId::ToServer(box)}});
	}

	server->Feature<Wings>().ConvertHours();
	for(int32_t wing : Config::configWingsDic.rows.Keys())
		EXPECT_TRUE(account.Read(Wings::OWNED).endTimes.contains(wing)) << wing;
}
