/*
 * Checks the borders between Lua pages, the game and each other: tables of their own, limits on
 * time and memory, events, messages, times in words and purchases. Pages are started by
 * LuaComponent nodes or run as chunks, events are raised from C++, and the words told show who was
 * reached. Pages that fail or take too much are ended, and the tests then make sure that the
 * others still work.
 */
#include "LuaFixture.h"
#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "client/core/ServerClock.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/store/Store.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/core/Clock.h"
#include "engine/core/DateTime.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/RequestRecorder.h"
#include "tests/stage/ScopedValue.h"

using namespace std;
using namespace Rivu;

using LuaUtilsTest = LuaFixture;

TEST_F(LuaUtilsTest, EachPageHasATableOfItsOwn)
{
	// The counter goes on from test to test, so the check is relative to its value here.
	int first = LuaUtils::tableIndex();
	Ref<Node> top = Show("  /a: { LuaComponent: app/Page }\n  /b: { LuaComponent: app/Page }\n");
	App::RunFrame(0.01f);
	EXPECT_EQ(TakeOutput(), "start a start b ");
	EXPECT_EQ(LuaUtils::tableIndex(), first + 2);
	EXPECT_TRUE(LuaUtils::HasTable(top->Find("a"), "app/Page"));
	EXPECT_FALSE(LuaUtils::GetTable(top->Find("a"), "Page").IsNone());
	// The page already has a table on this node, so it is not started again: the result is empty
	// and the log says why.
	EXPECT_EQ(LuaUtils::DoFile("app/Page", top->Find("a")), "");
	EXPECT_TRUE(IsLogged("lua existed"));

	DestroyNow(top->Find("a"));
	EXPECT_EQ(TakeOutput(), "end ");
	EXPECT_TRUE(LuaUtils::HasTable(top->Find("b"), "app/Page"));
	EXPECT_FALSE(LuaUtils::HasTable(top->Find("a"), "app/Page"));
}

TEST_F(LuaUtilsTest, APageThatFailsCostsNothingElse)
{
	// A small budget ends the endless loop soon.
	CpuBudget::Grant(0.2);
	Ref<Node> top = Show(R"(  /a: { LuaComponent: app/Page }
  /b: { active: false, LuaComponent: app/Nowhere }
  /c: { active: false, LuaComponent: app/Broken }
  /d: { active: false, LuaComponent: app/Endless }
)");

	for(const char *name : {"b", "c", "d"})
		top->Find(name)->SetActive(true);
	App::RunFrame(0.01f);
	EXPECT_TRUE(IsLogged("app/Endless:4: expected an end: it has run for too long"));
	// Endless began to listen before its loop, but a page that was ended hears no more events. Nor
	// is its OnDisable called when the node is switched off below, or "never" would be told.
	EventCenter::Trigger("rain");
	top->Find("d")->SetActive(false);
	EXPECT_EQ(TakeOutput(), "start a ");

	Run("Rivu.LuaUtils.ListenEvent('rain', function() Tell('once') while true do end end)");
	EventCenter::Trigger("rain");
	// The listener ran too long the first time, so it is not called again.
	EventCenter::Trigger("rain");
	EXPECT_EQ(TakeOutput(), "once ");
}

// A page that raises an event is not charged for what others do then.
TEST_F(LuaUtilsTest, FullMemoryEndsThePageThatHasTakenMost)
{
	// The eater keeps about 40 MB, as collectgarbage counts in kilobytes, and holds it in its
	// table so that it cannot be collected. The host merely raises the event during which this
	// happens. The guest then takes memory until none is left.
	Publish({
		{"Eater.lua.bytes", R"(
			Rivu.LuaUtils.ListenEvent('feast', function()
				this.food = {}
				while collectgarbage('count') < 40000 do this.food[#this.food + 1] = ('x'):rep(1000) .. #this.food end
			end)
		)"},
		{"Host.lua.bytes", "Rivu.LuaUtils.TriggerEvent('feast', {})"},
		{"Guest.lua.bytes", "local t = {} while true do t[#t + 1] = ('x'):rep(1000) .. #t end"},
	});
	// So much memory takes a slow machine longer than a page may run.
	CpuBudget::Grant(60);
	Ref<Node> top = Show(R"(  /eater: { LuaComponent: app/Eater }
  /host: { LuaComponent: app/Host }
  /guest: { active: false, LuaComponent: app/Guest }
)");
	// The guest starts last, when the eater is already full. The eater has to go then, and the
	// host stays although the food was taken during its call.
	top->Find("guest")->SetActive(true);
	EXPECT_TRUE(IsLogged("is ended"));
	EXPECT_TRUE(LuaUtils::HasTable(top->Find("host"), "app/Host"));
	EXPECT_FALSE(LuaUtils::HasTable(top->Find("eater"), "app/Eater"));
}

TEST_F(LuaUtilsTest, PagesSilenceNobodyElse)
{
	const Text listen = "Rivu.LuaUtils.ListenEvent('rain', function() Tell(this.name) end) ";
	// Mute calls Reset from within a page, which drops just the listeners of that page. The same
	// call from C++ below drops the ear's as well.
	Publish({{"Ear.lua.bytes", "this.name = 'ear' " + listen},
		{"Mute.lua.bytes", "this.name = 'mute' " + listen + "Rivu.LuaUtils.Reset()"}});
	Show("  /ear: { LuaComponent: app/Ear }\n  /mute: { LuaComponent: app/Mute }\n");
	App::RunFrame(0.01f);
	EventCenter::Trigger("rain");
	EXPECT_EQ(TakeOutput(), "ear ");
	LuaUtils::Reset();
	EventCenter::Trigger("rain");
	EXPECT_EQ(TakeOutput(), "") << "the game itself may silence all";
}

TEST_F(LuaUtilsTest, PagesAreNotReadWhenTheirBundleWasChanged)
{
	// One more space is enough to make the file differ from what was downloaded.
	Files::Append(file, " ");
	ContentLoader::ReloadLua("lua_app");
	EXPECT_TRUE(IsLogged("scripts of lua_app are not what was downloaded"));
	EXPECT_EQ(LuaUtils::DoFile("app/Page", NewNode("page", scene)), "");
}

TEST_F(LuaUtilsTest, PagesHearEventsAndMessagesOnce)
{
	Run(R"(
		function Hear(args)
			Tell(#args .. tostring(args[1]))
			if args[1] == 2 then Rivu.LuaUtils.IgnoreEvent('rain', Hear) end
		end
		function Second() Tell('second') end
		for _ = 1, 2 do Rivu.LuaUtils.ListenEvent('rain', Hear) end
		Rivu.LuaUtils.ListenEvent('rain', Second)
		Rivu.LuaUtils.ListenMessage('news', function(text) Tell(text) end)
	)");

	EventCenter::Trigger("rain", {1, "more"});
	EventCenter::Trigger("rain", {2});
	EventCenter::Trigger("rain", {3});
	// Hear was added twice but is called once. The first event has 2 arguments and starts with 1,
	// hence 21; the second gives 12. Hear removes itself during that event, and Second is still
	// called.
	EXPECT_EQ(TakeOutput(), "21 second 12 second second ");

	NetCenter::Deliver({{"cmd", "news"}, {"result", {{"id", 12345678901234}}}});
	// The id does not fit into 32 bits and must keep all its digits.
	EXPECT_EQ(TakeOutput(), R"({"cmd":"news","result":{"id":12345678901234}} )");

	LuaUtils::Reset();
	EventCenter::Trigger("rain", {3});
	EXPECT_EQ(TakeOutput(), "");
}

TEST_F(LuaUtilsTest, PagesLearnNothingThatOpensTheAccount)
{
	Text before = Global::srvUrl();
	Run(R"(
		for _, name in ipairs { 'login_success_ret', 'bind_sns_id_succ', 'rain' } do
			Rivu.LuaUtils.ListenEvent(name, function() Tell(name) end)
		end
		for _, name in ipairs { 'sdkUrl', 'srvUrl', 'cdnUrl1', 'cdnUrl2' } do
			if pcall(function() Rivu.Global[name] = 'https://example.com/' end) then Tell(name) end
		end
	)");

	for(const char *event : {"login_success_ret", "bind_sns_id_succ", "rain"})
		EventCenter::Trigger(event, {Json{{"token", "t"}}});
	// Pages are not told of the two events about the account, and rain proves that listening as
	// such works. No address is told either, since setting one raises an error that pcall catches.
	EXPECT_EQ(TakeOutput(), "rain ");
	EXPECT_EQ(Global::srvUrl(), before);
}

// An event that raises itself stops before the stack overflows.
TEST_F(LuaUtilsTest, PagesDoNotRaiseAnEventForEver)
{
	Run(R"(
		depth = 0
		function Again()
			depth = depth + 1
			Rivu.LuaUtils.TriggerEvent('again', {})
		end
		Rivu.LuaUtils.ListenEvent('again', Again)
	)");

	EventCenter::Trigger("again");
	// Some nesting must remain possible, so the limit has to lie above 10 and below 200.
	EXPECT_GT(LuaUtils::State().Get("depth").As<int>(), 10);
	EXPECT_LT(LuaUtils::State().Get("depth").As<int>(), 200);
}

TEST_F(LuaUtilsTest, PagesTellTimesInWords)
{
	Clock::Freeze(1'790'000'000'000);
	// Both clocks show the same moment, one in milliseconds and one in seconds.
	ServerClock::SetServerTime(1'790'000'000);
	DateTime now = DateTime::Now();
	auto at = [&](double seconds) { return now.AddSeconds(seconds).Format("yyyy-MM-dd HH:mm:ss"); };

	// 90061 is 86400 + 3600 + 60 + 1, one of each unit.
	EXPECT_EQ(LuaUtils::CalcCountdown(at(90061)), "1d 1h 1m 1s left");
	EXPECT_EQ(LuaUtils::CalcCountdown(at(0)), "");
	EXPECT_EQ(LuaUtils::CalcLeftTime("1790000090"), "\n00:01:30");
	EXPECT_EQ(LuaUtils::CalcLeftTime("1790086400"), "1d");
	// Of one week 5.5 days are gone. The 1.5 days left are rounded up to 2.
	EXPECT_EQ(LuaUtils::CalcDayLeft(at(-5.5 * DateTime::DAY_SECONDS), 1), "2d");
	// Two weeks are 14 days, so 6 are left after 8. After 14 days a text of its own appears, and
	// after 6 days nothing yet, as more than a week is left.
	EXPECT_EQ(LuaUtils::CalcWeekLeft(at(-8 * DateTime::DAY_SECONDS), 2), "6d 0h left");
	EXPECT_EQ(LuaUtils::CalcWeekLeft(at(-14 * DateTime::DAY_SECONDS), 2), Config::Str("string_weekzerolefttime"));
	EXPECT_EQ(LuaUtils::CalcWeekLeft(at(-6 * DateTime::DAY_SECONDS), 2), "");

	EXPECT_THROW(LuaUtils::CalcCountdown("soon"), Error);
	// The sign is given once for a name: the first call says yes, the second no.
	EXPECT_TRUE(LuaUtils::GetWarcraftTipSign("x"));
	EXPECT_FALSE(LuaUtils::GetWarcraftTipSign("x"));
}

TEST_F(LuaUtilsTest, PagesAskBeforeTheyBuy)
{
	Obj<RequestRecorder> server = New<RequestRecorder>();
	NetCenter::UseLocalServer(server);
	Show("  /popup: { Popup, pin: fill }\n");

	auto confirm = [&] {
		// The question needs some time to open before it can be answered. A visible Cancel shows
		// that the player has a choice.
		App::Run(0.6f);
		EXPECT_TRUE(FindByName("btnCancel")->IsActive());
		FindByName("btnOk")->Get<Button>()->Press();
		App::RunFrame(0.01f);
	};

	// The player has already had the offer for the first purchase.
	const ScopedValue isPenny(Arrange(Rivu::Store::isPenny), 1);
	// 10 coupons just cover a price of 10, while 11 is one too much, so the last purchase begins
	// with an order. The old value returns at the end of the test.
	const ScopedValue coupons(Arrange(Me::conch), 10);
	auto lastAction = [&] { return server->latest.At("params").At("action").ToText(); };
	LuaUtils::BuyFishCoin(3, 10);
	EXPECT_EQ(server->requests.size(), 0u);
	confirm();
	EXPECT_EQ(lastAction(), "second_anniversary_buy_egg");

	LuaUtils::Buy("string_regatta", 10, "game", "buy_it", "count", 3);
	confirm();
	EXPECT_EQ(lastAction(), "buy_it");

	LuaUtils::Buy("string_regatta", 11, "game", "buy_it", "count", 3);
	// Still the two requests confirmed before: asking alone sends nothing.
	EXPECT_EQ(server->requests.size(), 2u);
	confirm();
	EXPECT_EQ(lastAction(), "order_transaction") << "coupons first";
}

TEST_F(LuaUtilsTest, OneDrawOfTheLuckyStrikeRunsAtATime)
{
	Obj<RequestRecorder> server = New<RequestRecorder>();
	NetCenter::UseLocalServer(server);
	for(int i = 0; i < 3; ++i)
		LuaUtils::LuckyStrikeDraw(1);
	// The first draw blocks the two that follow at once, so a single request goes out.
	EXPECT_EQ(server->requests, vector<Text>{"game_second_anniversary_lottery_reward"});
	App::Run(2.1f);
	// The block ends after about two seconds, though this test delivers no answer.
	EXPECT_FALSE(LuaUtils::isLuckyStrikeDraw());
}
