#include "PageFixture.h"
#include "engine/core/Clock.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/ScopedValue.h"

#include "client/assets/Asset.h"
#include "client/core/CannonLevel.h"
#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "client/core/ServerClock.h"
#include "client/downloads/Res.h"
#include "client/models/RoomList.h"
#include "client/net/LocalServer.h"
#include "client/net/NetCenter.h"
#include "client/platform/Utils.h"
#include "client/player/Me.h"
#include "client/script/DockLua.h"
#include "client/store/Store.h"
#include "client/ui/questions/MessageBox.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/core/DateTime.h"
#include "sandbox/Sandbox.h"

using namespace std;
using namespace Rivu;

namespace {
struct LuaUtilsTest : PageFixture {
	void SetUp() override
	{
		PageFixture::SetUp();
		Publish({
			{"Page.lua.bytes", R"(
				function this.OnStart(node) Tell('start ' .. node.name) end
				function this.OnDestroy() Tell('end') end
			)"},
			{"Dock.lua.bytes", R"(
				function this.Awake(dock)
					Tell('awake')
					dock:SetVisible(true)
					dock:SetSecondsLeft(2)
				end
				function this.OnShow(dock) Tell(dock.go.name) end
				function this.OnTimeOver(dock)
					Tell('over')
					dock:Hide()
				end
			)"},
			{"Endless.lua.bytes", R"(
				function this.OnStart()
					Rivu.LuaUtils.ListenEvent('rain', function() Tell('never') end)
					while true do end
				end
				function this.OnDisable() Tell('never') end
			)"},
			{"Broken.lua.bytes", R"(
				function this.OnStart() Tell('never') end
				nothing.there = 1
			)"},
		});

		Run("told = '' function Tell(word) told = told .. word .. ' ' end");
	}

	void Run(const Text &chunk) { LuaUtils::State().Run(chunk, "=test"); }

	Text TakeOutput()
	{
		Text output = LuaUtils::State().Get("told").ToText();
		Run("told = ''");
		return output;
	}

	bool IsLogged(const Text &words)
	{
		return ranges::any_of(Log::TakeLines(), [&](const Text &line) { return Texts::Contains(line, words); });
	}
};
}

TEST_F(LuaUtilsTest, EachPageHasATableOfItsOwn)
{
	int first = LuaUtils::tableIndex;
	Ref<Node> top = Show("  /a: { LuaComponent: app/Page }\n  /b: { LuaComponent: app/Page }\n");
	App::RunFrame(0.01f);
	EXPECT_EQ(TakeOutput(), "start a start b ");
	EXPECT_EQ(LuaUtils::tableIndex, first + 2);
	EXPECT_TRUE(LuaUtils::HasTable(top->Find("a"), "app/Page"));
	EXPECT_FALSE(LuaUtils::GetTable(top->Find("a"), "Page").IsNone());
	EXPECT_EQ(LuaUtils::DoFile("app/Page", top->Find("a")), "");
	EXPECT_TRUE(IsLogged("lua existed"));

	DestroyNow(top->Find("a"));
	EXPECT_EQ(TakeOutput(), "end ");
	EXPECT_TRUE(LuaUtils::HasTable(top->Find("b"), "app/Page"));
	EXPECT_FALSE(LuaUtils::HasTable(top->Find("a"), "app/Page"));
}

TEST_F(LuaUtilsTest, APageThatFailsCostsNothingElse)
{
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
	EventCenter::Trigger("rain");
	top->Find("d")->SetActive(false);
	EXPECT_EQ(TakeOutput(), "start a ");

	Run("Rivu.LuaUtils.ListenEvent('rain', function() Tell('once') while true do end end)");
	EventCenter::Trigger("rain");
	EventCenter::Trigger("rain");
	EXPECT_EQ(TakeOutput(), "once ");
}

// A page that raises an event is not charged for what others do then.
TEST_F(LuaUtilsTest, FullMemoryEndsThePageThatHasTakenMost)
{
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
	top->Find("guest")->SetActive(true);
	EXPECT_TRUE(IsLogged("is ended"));
	EXPECT_TRUE(LuaUtils::HasTable(top->Find("host"), "app/Host"));
	EXPECT_FALSE(LuaUtils::HasTable(top->Find("eater"), "app/Eater"));
}

TEST_F(LuaUtilsTest, PagesSilenceNobodyElse)
{
	const Text listen = "Rivu.LuaUtils.ListenEvent('rain', function() Tell(this.name) end) ";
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

TEST_F(LuaUtilsTest, PagesFillRecordsOfTheirOwn)
{
	Run(R"(
		local won = Rivu.MsgHighVipBackReward.RewardItem()
		won.itemId = 3101
		won.itemCount = 2
		local day = Rivu.MsgHighVipBackStatus.DayInfo()
		day.day = 'Monday'
		Tell(won.itemId * won.itemCount .. day.day .. day.state)
		Tell(tostring(pcall(function() return Rivu.WindowBase() end)))
	)");
	EXPECT_EQ(TakeOutput(), "6202Monday0 false ");
}

TEST_F(LuaUtilsTest, PagesAreNotReadWhenTheirBundleWasChanged)
{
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
	EXPECT_EQ(TakeOutput(), "21 second 12 second second ");

	NetCenter::Deliver({{"cmd", "news"}, {"result", {{"id", 12345678901234}}}});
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
	EXPECT_EQ(TakeOutput(), "rain ");
	EXPECT_EQ(Global::srvUrl(), before);
}

TEST_F(LuaUtilsTest, PagesPutARequestTogetherStepByStep)
{
	struct LastRequest : LocalServer {
		void OnRequest(const Json &request) override { text = request.At("cmd").ToText() + request.At("params").Dump(); }
		Text text;
	};
	Obj<LastRequest> server = New<LastRequest>();
	NetCenter::UseLocalServer(server);

	Run(R"(
		local r = Rivu.NetSender.WrapFishMsg('shells', 'take')
		r:SetParam('count', 3)
		r:SetParam('ids', { 1, 2 })
		Rivu.NetSender.Send(r)
	)");
	EXPECT_TRUE(server->text.starts_with(R"(shells{"action":"take","clientId":)")) << server->text;
	EXPECT_TRUE(Texts::Contains(server->text, R"("count":3,)") && Texts::Contains(server->text, R"("ids":[1,2],)")) << server->text;

	Run(R"(
		local r = Rivu.NetSender.JObjectWrapper('shells', 'take')
		r:SetParam { 'count', 4, 'name', 'Mia' }
		r:SetParam { 'odd' }
		Rivu.NetSender.Send(r)
	)");
	EXPECT_EQ(server->text, R"(shells{"action":"take","count":4,"name":"Mia"})");

	Run("Rivu.NetSender.Send(Rivu.NetSender.WrapTableMsgWithSeat('shells', 'take', 3))");
	EXPECT_TRUE(Texts::Contains(server->text, R"("seatId":3)")) << server->text;
}

TEST_F(LuaUtilsTest, PagesFindWhatTheyNeedByItsName)
{
	Run(R"(
		local things = {
			Rivu.Dock.Position.Left,
			Rivu.EFixedBallType.RewardA,
			Rivu.GActionCanvasGroupAlphaFadeTo(1, 0),
			Rivu.LuaUtils.tableIndex,
			Rivu.MsgArtifactAddition(3555, 5).ratio,
			tostring(Rivu.Config.GetSlotsStoreItem(1)),
			tostring(Rivu.Config.GetSlotsStoreProd('a')),
		}
		for _, thing in ipairs(things) do Tell(type(thing)) end
	)");
	EXPECT_EQ(TakeOutput(), "string string userdata number number string string ");

	// Singletons are used through their class, or like an object.
	Run(R"(
		Tell(tostring(Rivu.Bag.inst:GetItemInfoById(1)) .. tostring(Rivu.RoomList.inst.autoQuickStart))
		Tell(Rivu.Activity.config.dailyTask.bundle)
		Rivu.Audio.InitAudio()
		local pool = Rivu.Audio.soundPool3D
		Rivu.Audio.soundPool3D = nil
		Rivu.Audio.soundPool3D = pool
		Tell(type(pool))
		Tell(Rivu.MsgGameData.GData.HighVipBack().dayIndex)
	)");
	EXPECT_EQ(TakeOutput(), "nilfalse ui_activity_daily_task userdata 0 ");

	Show("  /popup: { Popup, pin: fill }\n  /middle: { Middle }\n");
	Run(R"(
		Rivu.MessageBox.Inst():Show(function() Tell('yes') end, function() Tell('no') end, 'Really?')
		Tell(Rivu.Middle.GetChildrenCount())
	)");
	App::RunFrame(0.01f);
	FindByName("btnCancel")->Get<Button>()->Press();
	EXPECT_EQ(TakeOutput(), "0 no ");
}

TEST_F(LuaUtilsTest, PagesReadTheValuesOfModels)
{
	// Some of them follow from others, and some are objects.
	Run("Tell(tostring(Rivu.GrowthGiftData.finished)) Tell(Rivu.GameCorsairData.leftSeconds + 1)");
	EXPECT_EQ(TakeOutput(), "true 1 ");
	Run("Tell(Rivu.GameCorsairData.dailyRewardItem.itemCount)");
	Run("Tell(Rivu.GameCorsairData.GetRewardIcon(Rivu.GameCorsairData.dailyRewardItem))");
	EXPECT_EQ(TakeOutput(), "0 icon_gold5 ");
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
	EXPECT_GT(LuaUtils::State().Get("depth").As<int>(), 10);
	EXPECT_LT(LuaUtils::State().Get("depth").As<int>(), 200);
}

TEST_F(LuaUtilsTest, PagesAddSideButtons)
{
	Clock::Freeze(1'790'000'000'000);
	Ref<Node> top = Show("  /docks: { DockManager: { right: right/* }, /right: { /1..2: { size: 0 } } }\n")->Find("docks");
	Run("Rivu.DockManager.AddDock('ui_regatta', 'btnRegatta', 'Right', 2, false, 'app/Dock')");
	EXPECT_EQ(TakeOutput(), "awake ");

	App::RunFrame(0.01f);
	EXPECT_EQ(TakeOutput(), "btnRegatta ");
	EXPECT_EQ(top->Find("right/1")->ChildCount(), 1);

	App::Run(3);
	EXPECT_EQ(TakeOutput(), "over ");
	EXPECT_EQ(top->Find("right/1")->ChildCount(), 0);
}

TEST_F(LuaUtilsTest, PagesMoveThings)
{
	Ref<Node> node = NewNode("coin", scene = Show("  /coin: { size: 0 }\n"));
	LuaUtils::State().Set("coin", node);
	Run(R"(
		local A = Rivu.GAction
		local flight = A.Ease(Rivu.GActionMoveTo(0.2, Vec(10, 20, 0)), Rivu.EaseType.QuadOut)
		A.Run(coin, A.Sequence { flight, function() Tell('there') end, A.RemoveSelf() })
	)");

	App::Run(0.15f);
	EXPECT_GT(node->localPos.x, 5);
	EXPECT_EQ(TakeOutput(), "");
	App::Run(0.2f);
	EXPECT_EQ(TakeOutput(), "there ");
	EXPECT_FALSE(node);

	Run("Tell(Rivu.Config.GetItem(101).icon ~= nil and Rivu.Utils.FormatCountdown(3661))");
	EXPECT_EQ(TakeOutput(), "01:01:01 ");
}

TEST_F(LuaUtilsTest, PagesAskForWhatIsThere)
{
	NetCenter::Deliver({{"cmd", "chg"}, {"result", {{"userId", Me::userId}, {"itm", {{"item:13102", 4}}}}}});
	App::RunFrame(0.01f);
	Run(R"(
		Tell(Rivu.HandlerPlayerProperty.freeze)
		Tell(Rivu.HandlerPlayerProperty.monopoly_dice)
		Tell(Rivu.Utils.AbbrWan(1234567))
		Tell(tostring(Rivu.Utils.CheckIsNumber('12a')))
	)");
	EXPECT_EQ(TakeOutput(), "4 0 " + Utils::AbbrWan(1234567) + " false ");

	NetCenter::Deliver({{"cmd", "chg"}, {"result", {{"userId", Me::userId}, {"itm", {{"item:13102", 0}}}}}});
	Run(R"(
		Tell(Rivu.Res.CheckGroups({ 'activity' }))
		Tell('<' .. Rivu.Utils.CompetitionSkinType() .. Rivu.Asset.LoadText('none', 'none') .. Rivu.Utils.NextTriggerType() .. '>')
		Rivu.Utils.ClearTriggerType()
	)");
	EXPECT_EQ(TakeOutput(), "0 <> ");

	Run("Tell(tostring(Rivu.Config.Reset())) Tell(Rivu.Res.GetPersistentFilePath('lua_app'))");
	EXPECT_EQ(TakeOutput(), "true " + Res::GetPersistentFilePath("lua_app") + " ");

	Arrange(RoomList::dict).Set(7, {7, "Bay", 0, CannonLevel::X50});
	Run(R"(
		Tell(Rivu.RoomList.GetRoomInfo(7).minWeapon .. tostring(Rivu.RoomList.GetRoomInfo(8)))
		Tell(Rivu.UI.leftSpace .. Rivu.MsgGiftItem(3101, 2).name)
		Tell(tostring(Rivu.Middle.Show('none', 'none')))
	)");
	EXPECT_EQ(TakeOutput(), "2105nil 0.0item:13101 nil ");
	Arrange(RoomList::dict).Remove(7);

	Run(R"(
		local B = Rivu.Bag
		B.SetBagInfo({ result = { tabs = { { items = { { id = 5, kindId = 13101, count = 3 } } } } } })
		Tell(#B.itemArr .. B.itemArr[1].count .. B.itemMap[3101].count .. B.MAX_ITEM_NUM .. tostring(B.sellLists['1']))
	)");
	EXPECT_EQ(TakeOutput(), "63310000nil ");

	Run(R"(
		Rivu.RoomList.Init({ result = { rooms = { { rid = 9, gLv = 2101, min_chip = 5, sceneName = 'x' } } } })
		Tell(Rivu.RoomList.GetRoomInfo(9).minGold)
		Rivu.Hall.SetActivity({ result = { openNewAct = { 'a' } } })
		Tell(Rivu.Hall.activities[1] .. tostring(Rivu.LobbyPopNotice.isFirstFlap) .. type(Rivu.Logic.EnterGameRoom))
	)");
	EXPECT_EQ(TakeOutput(), "5 atruefunction ");

	Run("GameLogger.Warning('wet') Rivu.HandlerPlayerProperty.SetPlayerData(nil)");
	EXPECT_TRUE(IsLogged("warning: [Game] wet"));

	Run("Rivu.Utils.HttpGet2('http://127.0.0.1:1/', 1, function(code, text) Tell(code) end)");
	for(int i = 0; i < 100 && LuaUtils::State().Get("told").ToText().empty(); ++i) {
		this_thread::sleep_for(10ms);
		App::RunFrame(0.01f);
	}
	EXPECT_EQ(TakeOutput(), "-1 ");
}

TEST_F(LuaUtilsTest, PagesWorkWidgets)
{
	Ref<Node> top = Show(R"(  /tick: { Toggle, size: 50, /on: { Image: white } }
  /view: { ScrollView, size: [100, 100],
    /content: { LongList, size: [100, 0], pin: top, pivot: top, /row: { Image: white, size: [90, 40] } } }
)");

	LuaUtils::State().Set("top", top);
	Run(R"(
		local tick = NS_SLOTS.SlotsUtils.GetTransform(top, 'tick')
		FindPart(tick, '', 'Toggle'):SetOn(true)
		FindPart(top, 'view/content', 'LongList'):Fill(40, function(number, row)
			if number < 3 then Tell(number .. row.name) end
		end)
	)");

	App::RunFrame(0.01f);
	EXPECT_TRUE(top->Find("tick/on")->IsActive());
	EXPECT_EQ(TakeOutput(), "1row 2row ");
}

TEST_F(LuaUtilsTest, PagesTurnWheels)
{
	Ref<Node> wheel = Show("  /wheel: { SlotsRotateController: { RotateTemplate: . } }\n")->Find("wheel");
	LuaUtils::State().Set("wheel", wheel);
	Run(R"(
		wheel = FindPart(wheel, '', 'SlotsRotateController')
		wheel.DecelerateTime = 1.5
		wheel.ErrorRange = 10
		wheel.EasingMode = 'SineEaseOut'
		wheel:CalculateRotateParams()
		wheel:CreateRotateController(
			function() Tell('fast') end,
			function() Tell('slower') end,
			function() Tell('there') end)
		wheel:PlayRotate()
		wheel:SetResultAngleFormInitial(Vec(0, 0, 60))
	)");

	App::Run(2, 0.05f);
	EXPECT_EQ(TakeOutput(), "fast slower ");
	App::Run(1.5f, 0.05f);
	EXPECT_EQ(TakeOutput(), "there ");
	EXPECT_NEAR(remainder(wheel->localEuler.z - 60, 360.f), 0, 0.01f);
}

TEST_F(LuaUtilsTest, PagesTellTimesInWords)
{
	Clock::Freeze(1'790'000'000'000);
	ServerClock::SetServerTime(1'790'000'000);
	DateTime now = DateTime::Now();
	auto at = [&](double seconds) { return now.AddSeconds(seconds).Format("yyyy-MM-dd HH:mm:ss"); };

	EXPECT_EQ(LuaUtils::CalcCountdown(at(90061)), "1d 1h 1m 1s left");
	EXPECT_EQ(LuaUtils::CalcCountdown(at(0)), "");
	EXPECT_EQ(LuaUtils::CalcLeftTime("1790000090"), "\n00:01:30");
	EXPECT_EQ(LuaUtils::CalcLeftTime("1790086400"), "1d");
	EXPECT_EQ(LuaUtils::CalcDayLeft(at(-5.5 * DateTime::DAY_SECONDS), 1), "2d");
	EXPECT_EQ(LuaUtils::CalcWeekLeft(at(-8 * DateTime::DAY_SECONDS), 2), "6d 0h left");
	EXPECT_EQ(LuaUtils::CalcWeekLeft(at(-14 * DateTime::DAY_SECONDS), 2), Config::Str("string_weekzerolefttime"));
	EXPECT_EQ(LuaUtils::CalcWeekLeft(at(-6 * DateTime::DAY_SECONDS), 2), "");

	EXPECT_THROW(LuaUtils::CalcCountdown("soon"), Error);
	EXPECT_TRUE(LuaUtils::GetWarcraftTipSign("x"));
	EXPECT_FALSE(LuaUtils::GetWarcraftTipSign("x"));
}

TEST_F(LuaUtilsTest, PagesAskThePlayer)
{
	Show("  /popup: { Popup, pin: fill }\n");
	Run(R"(
		Rivu.MessageBox.Ask('Really?', function() Tell('yes') end, function() Tell('no') end, 'Yes')
		Rivu.Res.SyncGroups({ 'activity' }, function(success) Tell(tostring(success)) end)
	)");
	App::RunFrame(0.01f);
	FindByName("btnCancel")->Get<Button>()->Press();
	EXPECT_EQ(TakeOutput(), "true no ");
}

TEST_F(LuaUtilsTest, PagesAskBeforeTheyBuy)
{
	struct Server : Sandbox {
		void OnRequest(const Json &request) override { requests += request.At("params").At("action").ToText() + " "; }
		Text requests;
	};

	Obj<Server> server = New<Server>();
	NetCenter::UseLocalServer(server);
	Show("  /popup: { Popup, pin: fill }\n");

	auto confirm = [&] {
		App::Run(0.6f);
		EXPECT_TRUE(FindByName("btnCancel")->IsActive());
		FindByName("btnOk")->Get<Button>()->Press();
		App::RunFrame(0.01f);
	};

	// The player has already had the offer for the first purchase.
	const ScopedValue isPenny(Arrange(Rivu::Store::isPenny), 1);
	const ScopedValue coupons(Arrange(Me::conch), 10);
	LuaUtils::BuyFishCoin(3, 10);
	EXPECT_EQ(server->requests, "");
	confirm();

	LuaUtils::Buy("string_regatta", 10, "game", "buy_it", "count", 3);
	confirm();
	EXPECT_EQ(server->requests, "second_anniversary_buy_egg buy_it ");
	LuaUtils::Buy("string_regatta", 11, "game", "buy_it", "count", 3);
	EXPECT_EQ(server->requests, "second_anniversary_buy_egg buy_it ");
	confirm();
	EXPECT_EQ(server->requests, "second_anniversary_buy_egg buy_it order_transaction ") << "coupons first";

	server->requests.clear();
	for(int i = 0; i < 3; ++i)
		LuaUtils::LuckyStrikeDraw(1);
	EXPECT_EQ(server->requests, "second_anniversary_lottery_reward ");
	App::Run(2.1f);
	EXPECT_FALSE(LuaUtils::isLuckyStrikeDraw());
}
