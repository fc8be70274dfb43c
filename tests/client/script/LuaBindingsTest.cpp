/*
 * Runs short Lua chunks against the classes that pages reach through Rivu, and compares what they
 * tell, send or change with what C++ expects. Chunks speak through Tell, which gathers words in a
 * Lua global; TakeOutput returns and clears them, so a check sees what was told since the last
 * one. Nodes made in C++ are handed over as Lua globals. Models and balances outlive a chunk, so
 * some tests put them back at the end.
 */
#include "LuaFixture.h"
#include "client/assets/Asset.h"
#include "client/core/CannonLevel.h"
#include "client/downloads/Res.h"
#include "client/models/RoomList.h"
#include "client/net/NetCenter.h"
#include "client/platform/Utils.h"
#include "client/player/Me.h"
#include "client/script/DockLua.h"
#include "client/ui/questions/MessageBox.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/core/Clock.h"
#include "engine/core/Tap.h"
#include "sandbox/Sandbox.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/RequestRecorder.h"

using namespace std;
using namespace Rivu;

using LuaBindingsTest = LuaFixture;

TEST_F(LuaBindingsTest, PagesFillRecordsOfTheirOwn)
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
	// 3101 times 2 is 6202, and the state that was never set reads as 0. WindowBase cannot be made
	// by a page: the call raises an error, and tostring shows the false that pcall returns first.
	EXPECT_EQ(TakeOutput(), "6202Monday0 false ");
}

TEST_F(LuaBindingsTest, PagesPutARequestTogetherStepByStep)
{
	Obj<RequestRecorder> server = New<RequestRecorder>();
	NetCenter::UseLocalServer(server);
	auto request = [&] { return server->latest.At("cmd").ToText() + server->latest.At("params").Dump(); };
	// The tap lasts just as long as the chunk runs, so each request is sent during a tap of its
	// own.
	auto runWithTap = [this](const char *chunk) {
		const Tap tap;
		Run(chunk);
	};

	runWithTap(R"(
		local r = Rivu.NetSender.WrapFishMsg('shells', 'take')
		r:SetParam('count', 3)
		r:SetParam('ids', { 1, 2 })
		Rivu.NetSender.Send(r)
	)");
	// WrapFishMsg adds params of its own, such as clientId, so the request is compared in parts.
	EXPECT_TRUE(request().starts_with(R"(shells{"action":"take","clientId":)")) << request();
	EXPECT_TRUE(Texts::Contains(request(), R"("count":3,)") && Texts::Contains(request(), R"("ids":[1,2],)")) << request();

	runWithTap(R"(
		local r = Rivu.NetSender.JObjectWrapper('shells', 'take')
		r:SetParam { 'count', 4, 'name', 'Mia' }
		r:SetParam { 'odd' }
		Rivu.NetSender.Send(r)
	)");
	// JObjectWrapper adds nothing but the action, so the whole text can be compared. The table is
	// read as pairs of name and value; 'odd' has no value and leaves no trace.
	EXPECT_EQ(request(), R"(shells{"action":"take","count":4,"name":"Mia"})");

	runWithTap("Rivu.NetSender.Send(Rivu.NetSender.WrapTableMsgWithSeat('shells', 'take', 3))");
	EXPECT_TRUE(Texts::Contains(request(), R"("seatId":3)")) << request();
}

TEST_F(LuaBindingsTest, PagesFindWhatTheyNeedByItsName)
{
	// ipairs stops at the first nil, so the two lookups that may find nothing go through tostring.
	// Their type is then string whatever they return; what counts is that the calls work.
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
	// The bag has no such item, hence nil, and autoQuickStart is false. The pool is kept in a
	// local while the field is cleared, then put back.
	EXPECT_EQ(TakeOutput(), "nilfalse ui_activity_daily_task userdata 0 ");

	Show("  /popup: { Popup, pin: fill }\n  /middle: { Middle }\n");
	Run(R"(
		Rivu.MessageBox.Inst():Show(function() Tell('yes') end, function() Tell('no') end, 'Really?')
		Tell(Rivu.Middle.GetChildrenCount())
	)");
	// The box needs a frame before its button can be found. Middle has already told its 0 by then,
	// and Cancel calls the second function.
	App::RunFrame(0.01f);
	FindByName("btnCancel")->Get<Button>()->Press();
	EXPECT_EQ(TakeOutput(), "0 no ");
}

TEST_F(LuaBindingsTest, PagesReadTheValuesOfModels)
{
	// Some values follow from others, and some are objects.
	Run("Tell(tostring(Rivu.GrowthGiftData.finished)) Tell(Rivu.GameCorsairData.leftSeconds + 1)");
	EXPECT_EQ(TakeOutput(), "true 1 ");
	Run("Tell(Rivu.GameCorsairData.dailyRewardItem.itemCount)");
	// The item goes from C++ to Lua and back again as an argument, so it must still be the same
	// kind of object.
	Run("Tell(Rivu.GameCorsairData.GetRewardIcon(Rivu.GameCorsairData.dailyRewardItem))");
	EXPECT_EQ(TakeOutput(), "0 icon_gold5 ");
}

TEST_F(LuaBindingsTest, PagesAddSideButtons)
{
	Clock::Freeze(1'790'000'000'000);
	Ref<Node> top = Show("  /docks: { DockManager: { right: right/* }, /right: { /1..2: { size: 0 } } }\n")->Find("docks");
	Run("Rivu.DockManager.AddDock('ui_regatta', 'btnRegatta', 'Right', 2, false, 'app/Dock')");
	// Awake runs within AddDock itself, while OnShow waits for the next frame.
	EXPECT_EQ(TakeOutput(), "awake ");

	App::RunFrame(0.01f);
	EXPECT_EQ(TakeOutput(), "btnRegatta ");
	EXPECT_EQ(top->Find("right/1")->ChildCount(), 1);

	// The page has set 2 seconds, which run out within these 3. It hides the dock then, and the
	// place is empty again.
	App::Run(3);
	EXPECT_EQ(TakeOutput(), "over ");
	EXPECT_EQ(top->Find("right/1")->ChildCount(), 0);
}

TEST_F(LuaBindingsTest, PagesMoveThings)
{
	Ref<Node> node = NewNode("coin", scene = Show("  /coin: { size: 0 }\n"));
	LuaUtils::State().Set("coin", node);
	Run(R"(
		local A = Rivu.GAction
		local flight = A.Ease(Rivu.GActionMoveTo(0.2, Vec(10, 20, 0)), Rivu.EaseType.QuadOut)
		A.Run(coin, A.Sequence { flight, function() Tell('there') end, A.RemoveSelf() })
	)");

	App::Run(0.15f);
	// After 0.15 of 0.2 seconds three quarters of the time are gone. QuadOut is then at 1 - 0.25 *
	// 0.25, about 0.94 of the way, so x is near 9.4.
	EXPECT_GT(node->localPos.x, 5);
	EXPECT_EQ(TakeOutput(), "");
	App::Run(0.2f);
	EXPECT_EQ(TakeOutput(), "there ");
	// RemoveSelf is last in the sequence, after the flight and the word. A Ref to a destroyed node
	// tests as false.
	EXPECT_FALSE(node);

	// 3661 seconds are one hour, one minute and one second. Without an icon the chunk would pass
	// false to Tell, which fails.
	Run("Tell(Rivu.Config.GetItem(101).icon ~= nil and Rivu.Utils.FormatCountdown(3661))");
	EXPECT_EQ(TakeOutput(), "01:01:01 ");
}

TEST_F(LuaBindingsTest, PagesReadTheBalance)
{
	NetCenter::Deliver({{"cmd", "chg"}, {"result", {{"userId", Me::userId()}, {"itm", {{"item:13102", 4}}}}}});
	App::RunFrame(0.01f);
	Run("Tell(Rivu.HandlerPlayerProperty.freeze) Tell(Rivu.HandlerPlayerProperty.monopoly_dice)");
	EXPECT_EQ(TakeOutput(), "4 0 ");
	// Sets the count back to 0, so that later tests do not find these four.
	NetCenter::Deliver({{"cmd", "chg"}, {"result", {{"userId", Me::userId()}, {"itm", {{"item:13102", 0}}}}}});
}

TEST_F(LuaBindingsTest, PagesUseTheHelpersOfViews)
{
	Run("Tell(Rivu.Utils.AbbrWan(1234567)) Tell(tostring(Rivu.Utils.CheckIsNumber('12a')))");
	// The number is compared with what C++ makes of it, so this checks the binding and not the
	// wording.
	EXPECT_EQ(TakeOutput(), Utils::AbbrWan(1234567) + " false ");
	Run(R"(
		Tell('<' .. Rivu.Utils.CompetitionSkinType() .. Rivu.Asset.LoadText('none', 'none') .. Rivu.Utils.NextTriggerType() .. '>')
		Rivu.Utils.ClearTriggerType()
		Tell(Rivu.UI.leftSpace .. Rivu.MsgGiftItem(3101, 2).name)
		Tell(tostring(Rivu.Middle.Show('none', 'none')))
	)");
	// The brackets show that the three texts between them are empty. The float 0.0 keeps its
	// decimal in Lua, and item 3101 is named with 13101.
	EXPECT_EQ(TakeOutput(), "<> 0.0item:13101 nil ");
	Run("GameLogger.Warning('wet') Rivu.HandlerPlayerProperty.SetPlayerData(nil)");
	EXPECT_TRUE(IsLogged("warning: [Game] wet"));
}

TEST_F(LuaBindingsTest, PagesAskForDownloads)
{
	Run("Tell(Rivu.Res.CheckGroups({ 'activity' })) Tell(tostring(Rivu.Config.Reset())) Tell(Rivu.Res.GetPersistentFilePath('lua_app'))");
	EXPECT_EQ(TakeOutput(), "0 true " + Res::GetPersistentFilePath("lua_app") + " ");

	Run("Rivu.Utils.HttpGet2('http://127.0.0.1:1/', 1, function(code, text) Tell(code) end)");
	// The answer comes in real time, not in game time, so the loop sleeps between frames, for
	// about a second at most. It reads told directly, because TakeOutput would clear it.
	for(int i = 0; i < 100 && LuaUtils::State().Get("told").ToText().empty(); ++i) {
		this_thread::sleep_for(10ms);
		App::RunFrame(0.01f);
	}
	EXPECT_EQ(TakeOutput(), "-1 ") << "nobody listens there";
}

TEST_F(LuaBindingsTest, PagesReadAndFillTheRoomList)
{
	Arrange(RoomList::dict).Set(7, {7, "Bay", 0, CannonLevel::X50});
	Run("Tell(Rivu.RoomList.GetRoomInfo(7).minWeapon .. tostring(Rivu.RoomList.GetRoomInfo(8)))");
	EXPECT_EQ(TakeOutput(), "2105nil ");
	// The dictionary outlives the test, so the room is taken out again.
	Arrange(RoomList::dict).Remove(7);

	Run(R"(
		Rivu.RoomList.Init({ result = { rooms = { { rid = 9, gLv = 2101, min_chip = 5, sceneName = 'x' } } } })
		Tell(Rivu.RoomList.GetRoomInfo(9).minGold)
		Rivu.Hall.SetActivity({ result = { openNewAct = { 'a' } } })
		Tell(Rivu.Hall.activities[1] .. tostring(Rivu.LobbyPopNotice.isFirstFlap) .. type(Rivu.Logic.EnterGameRoom))
	)");
	// min_chip of the message is read as minGold. Init and SetActivity take Lua tables shaped like
	// messages of the server.
	EXPECT_EQ(TakeOutput(), "5 atruefunction ");
}

TEST_F(LuaBindingsTest, PagesReadAndFillTheBag)
{
	Run(R"(
		local B = Rivu.Bag
		B.SetBagInfo({ result = { tabs = { { items = { { id = 5, kindId = 13101, count = 3 } } } } } })
		Tell(#B.itemArr .. B.itemArr[1].count .. B.itemMap[3101].count .. B.MAX_ITEM_NUM .. tostring(B.sellLists['1']))
	)");
	// Read it as 6, 3, 3, 10000 and nil. One item was sent, yet the array has six entries. The
	// kind 13101 is found in the map under 3101.
	EXPECT_EQ(TakeOutput(), "63310000nil ");
}

TEST_F(LuaBindingsTest, PagesWorkWidgets)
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
	// Lua counts the rows from 1. The rows are filled by the frame above, each of these two once.
	EXPECT_EQ(TakeOutput(), "1row 2row ");
}

TEST_F(LuaBindingsTest, PagesTurnWheels)
{
	// The dot makes the controller turn its own node.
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
	// The wheel brakes for 1.5 seconds, so it arrives during this second run.
	App::Run(1.5f, 0.05f);
	EXPECT_EQ(TakeOutput(), "there ");
	// The wheel may have made whole turns, which remainder takes away: 780 - 60 is 720, which
	// leaves 0.
	EXPECT_NEAR(remainder(wheel->localEuler.z - 60, 360.f), 0, 0.01f);
}

TEST_F(LuaBindingsTest, PagesAskThePlayer)
{
	Show("  /popup: { Popup, pin: fill }\n");
	Run(R"(
		Rivu.MessageBox.Ask('Really?', function() Tell('yes') end, function() Tell('no') end, 'Yes')
		Rivu.Res.SyncGroups({ 'activity' }, function(success) Tell(tostring(success)) end)
	)");
	App::RunFrame(0.01f);
	FindByName("btnCancel")->Get<Button>()->Press();
	// SyncGroups has reported its success before the button is pressed.
	EXPECT_EQ(TakeOutput(), "true no ");
}
