/*
 * Drives the RezivivEdod machine through single spins, autoplay, its wheel and its free games, and
 * compares the reels and the shown coins with the model and the account. The player presses
 * buttons, while the tests change the server's behaviour, replace the server or enter the machine
 * again between two steps. Game time passes only in App::Run, App::RunFrame and the calls of the
 * player, so each disturbance comes at a chosen moment. The shown coins may lag behind the account
 * while a win is still to be shown, which is why they are compared after PlayUntilReady.
 */
#include "client/View.h"
#include "client/models/SlotsHallModel.h"
#include "client/net/NetCenter.h"
#include "client/slots/bar/SlotsGameUIBottomSpin.h"
#include "client/slots/framework/SceneSlotsLoading.h"
#include "client/slots/framework/SlotsMsgCenter.h"
#include "client/slots/games/ReelSymbol.h"
#include "client/slots/machines/lion_gold/RezivivEdodModel.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/slots/reels/SlotsController.h"
#include "client/ui/windows/Popup.h"
#include "sandbox/shared/MachineNumber.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/SlotsPlayer.h"

using namespace std;
using namespace NS_SLOTS;
using namespace NS_FORTUNE_WILD;

struct LionGoldTest : testing::Test {
	void ExpectTheResult()
	{
		Ref<SlotsController> reels = FindByName("reels")->Get<SlotsController>();
		for(int column = 0; column < 5; ++column) {
			for(int row = 0; row < 4; ++row) {
				Ref<ReelSymbol> symbol = reels->GetSlotViewSymbol<ReelSymbol>(column, row);
				// Compares the name of the picture, not the symbol's own code, so a right code
				// with a wrong picture fails too.
				EXPECT_EQ(symbol->Art()->name, to_string(RezivivEdodModel::Inst().FinalSymbol(column, row).code)) << column << " " << row;
				// Four rows, 92 apart around 0: row 0 stands at 138, row 3 at -138. A reel that
				// has not settled fails here.
				EXPECT_NEAR(symbol->node->localPos.y, (1.5f - float(row)) * 92, 0.01f);
			}
		}
	}

	// No animation may leave a symbol hidden.
	static void ExpectSymbolsOnTheReels()
	{
		Ref<SlotsController> reels = FindByName("reels")->Get<SlotsController>();
		for(int column = 0; column < 5; ++column) {
			// Takes the whole pool of a reel, not just the four rows in view, to find a hidden
			// symbol before it scrolls in.
			for(Ref<ReelSymbol> symbol : reels->GetSlotPoolSymbols<ReelSymbol>(column))
				EXPECT_TRUE(symbol->Art()->IsActive()) << symbol->Art()->name;
		}
	}

	void PlayToTheWheel()
	{
		// PlayUntilReady comes first in each round, so the fifth spin is left running and can
		// bring the wheel.
		for(int i = 0; i < 5; ++i) {
			player.PlayUntilReady(0.1f);
			player.Spin();
		}
		player.WaitUntil([] { return bool(FindByName("btnTurn")); });
	}

	SlotsPlayer player{"RezivivEdod"};
	SlotsModel &model = SlotsModel::Inst();
};

TEST_F(LionGoldTest, ReelsAndCoinsAreRightInEveryWayOfPlaying)
{
	for(int i = 0; i < 24; ++i) {
		SCOPED_TRACE(testing::Message() << "spin " << i);
		// Every fourth spin runs at about three frames a second, so that animations also meet long
		// steps.
		float frame = i % 4 ? 0.1f : 0.33f;
		// Only spins 14 and 21 get here: 14 presses Btn_sub, 21 Btn_add. This comes before the
		// coins and the bet are read.
		if(i > 10 && i % 7 == 0)
			player.Press(i % 2 ? "Btn_add" : "Btn_sub");

		const int64_t before = player.Coins();
		ASSERT_TRUE(player.Spin());
		EXPECT_EQ(player.ShownCoins(), before - model.GetBetPower()) << "the bet goes at once, the win comes later";
		ExpectSymbolsOnTheReels();

		App::Run(0.1f * float(i % 9), frame);
		player.Press("Btn_stop");
		const bool hadFree = player.Totals().freeSpins;
		ASSERT_TRUE(player.PlayUntilReady(frame));
		// The two differ only for the spin in which the first free games were counted, and its
		// reels are not compared. From then on both are true.
		if(hadFree == bool(player.Totals().freeSpins))
			ExpectTheResult();
		EXPECT_EQ(player.ShownCoins(), player.Coins());
	}

	EXPECT_EQ(player.Totals().spins, 24);
	EXPECT_GE(player.Totals().features, 2);
	EXPECT_GE(player.Totals().freeSpins, 8);
}

TEST_F(LionGoldTest, ASpinThatFailsStopsOnTheLastPictureAndCostsNothing)
{
	player.Spin();
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	const int64_t coins = player.Coins();
	int counted = SlotsHallModel::spin_count_total();

	for(SlotsServer::Behaviour behaviour : {SlotsServer::REFUSES, SlotsServer::IGNORES}) {
		player.server->SetBehaviour(behaviour);
		// A failed spin also has to end autoplay, instead of leaving it to ask again.
		model.BeginAutoSpins(5);

		ASSERT_TRUE(player.Spin());
		App::Run(1);
		ASSERT_TRUE(player.PlayUntilReady(0.1f));
		EXPECT_FALSE(model.IsAutoSpin());
		ExpectTheResult();
		EXPECT_EQ(player.ShownCoins(), coins);
	}

	EXPECT_EQ(SlotsHallModel::spin_count_total(), counted);
	player.server->SetBehaviour(SlotsServer::NORMAL);
	ASSERT_TRUE(player.Spin());
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	// The first spin and this one: neither the refused nor the ignored one was counted.
	EXPECT_EQ(player.Totals().spins, 2);
	EXPECT_EQ(SlotsHallModel::spin_count_total(), counted + 1);
}

TEST_F(LionGoldTest, AutoplaySpinsAsOftenAsChosen)
{
	FindByName("spin")->Get<SlotsGameUIBottomSpin>()->OnBtnAuto(25);
	for(int i = 0; i < 6000 && model.IsAutoSpin(); ++i) {
		// Helps only where autoplay may need a press: in another game, or at an open popup.
		if(model.GetGameType() != NORMAL_GAME || Popup::IsAnyOpen())
			player.PlayUntilReady(0.1f);
		App::RunFrame(0.1f);
	}
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	// Time in which a 26th spin would show itself.
	App::Run(3);
	EXPECT_EQ(player.Totals().spins, 25);
	EXPECT_EQ(player.ShownCoins(), player.Coins());
}

TEST_F(LionGoldTest, TheWheelAndFreeGamesSurviveLeaving)
{
	PlayToTheWheel();
	// Leaves before the wheel is turned, so it has to be offered again.
	player.Enter();
	App::Run(1);
	ASSERT_TRUE(player.Press("btnTurn"));

	ASSERT_TRUE(player.WaitUntil([&] { return player.Totals().freeSpins >= 2; }, player.buttons));

	player.Enter();
	EXPECT_EQ(model.GetGameType(), FREE_GAME);
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	EXPECT_GE(player.Totals().freeSpins, 5);
	EXPECT_EQ(player.ShownCoins(), player.Coins());
}

TEST_F(LionGoldTest, AWheelWhoseAnswerWasLostGoesOnWithWhatItHasGiven)
{
	PlayToTheWheel();
	App::Run(1);
	player.server->SetBehaviour(SlotsServer::LOSES_ANSWERS);
	ASSERT_TRUE(player.Press("btnTurn"));
	App::Run(2);

	player.server->SetBehaviour(SlotsServer::NORMAL);
	// Read after the turn whose answer was lost. The number must stay the same, or the wheel has
	// been turned a second time.
	const int features = player.Totals().features;
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	EXPECT_EQ(player.Totals().features, features) << "it turns once";
	EXPECT_EQ(player.ShownCoins(), player.Coins());
}

TEST_F(LionGoldTest, AWheelThatHasGivenUpLeavesALateAnswerToTheNewState)
{
	PlayToTheWheel();
	App::Run(1);
	player.server->SetBehaviour(SlotsServer::IGNORES);
	ASSERT_TRUE(player.Press("btnTurn"));
	// Half a second more than the timeout, so the wheel no longer waits when the answer comes.
	App::Run(SlotsMsgCenter::TIMEOUT_SECONDS + 0.5f, 0.1f);
	EventCenter::Trigger(REZIVIVEDOD_EVENT_TYPE::EVT_FORTUNE_WILD_GET_WHEEL_RES, {true});
	EXPECT_TRUE(player.WaitUntil([&] { return model.state().isStale; }));
}

TEST_F(LionGoldTest, FreeGamesOutliveTheServer)
{
	PlayToTheWheel();
	App::Run(1);
	ASSERT_TRUE(player.Press("btnTurn"));
	ASSERT_TRUE(player.WaitUntil([&] { return player.server->Machine().FreeSpins() > 0; }));
	const int left = player.server->Machine().FreeSpins();

	player.ReplaceServer();
	EXPECT_EQ(player.server->Machine().FreeSpins(), left);
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	EXPECT_GE(player.Totals().freeSpins, left);
	EXPECT_EQ(player.ShownCoins(), player.Coins());
}

TEST_F(LionGoldTest, AJackpotOfALeftWheelIsShownLater)
{
	// One spin more than PlayToTheWheel makes, for a wheel that gives a jackpot.
	constexpr int SPINS_TO_IT = 6;
	for(int i = 0; i < SPINS_TO_IT; ++i) {
		ASSERT_TRUE(player.PlayUntilReady(0.1f));
		player.Spin();
	}

	ASSERT_TRUE(player.WaitUntil([&] { return player.Press("btnTurn"); }));
	App::Run(1);
	player.Enter();
	EXPECT_TRUE(Popup::IsOpen("WinJackpotWindow"));
	// The account has the jackpot already, but the display leaves it out until the window has been
	// played.
	EXPECT_LT(player.ShownCoins(), player.Coins());

	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	EXPECT_EQ(player.ShownCoins(), player.Coins());
	player.Enter();
	EXPECT_FALSE(Popup::IsOpen("WinJackpotWindow")) << "once";
}

TEST_F(LionGoldTest, NoSpinBeginsWhileSomebodyHoldsThem)
{
	FindByName("spin")->Get<SlotsGameUIBottomSpin>()->OnBtnAuto(25);
	// Waits for a READY moment between two automatic spins, so that the lock comes before the next
	// one begins.
	for(int i = 0; i < 600 && (player.Totals().spins < 2 || model.GetGameStatus() != READY); ++i)
		App::RunFrame(0.05f);
	const int spins = player.Totals().spins;
	EventCenter::Trigger("EVT_LOCK_SPIN");
	App::Run(5);
	EXPECT_EQ(player.Totals().spins, spins);
	EventCenter::Trigger("EVT_UNLOCK_SPIN");
	App::Run(1);
	EXPECT_EQ(player.Totals().spins, spins + 1) << "the one that was due";
}

TEST_F(LionGoldTest, WithoutATableThePlayerIsBackInTheHall)
{
	SceneSlotsLoading::EnterMachine("RezivivEdod", 999);
	App::Run(1);
	EXPECT_EQ(ActiveScene(), "slotsHall") << "refused";

	// The replies of this sandbox go to a function that drops them, so the loading scene waits in
	// vain. It must still wait after 5 seconds and have given up after 22.
	NetCenter::UseLocalServer(New<Sandbox>("", [](Json) {}));
	SceneSlotsLoading::EnterMachine("RezivivEdod", MachineNumber::LION_GOLD);
	App::Run(5);
	EXPECT_EQ(ActiveScene(), "slotsLoading");
	App::Run(17, 0.1f);
	EXPECT_EQ(ActiveScene(), "slotsHall") << "no answer";
}

TEST_F(LionGoldTest, ATableThatComesInTheMiddleOfASpinCanBePlayed)
{
	ASSERT_TRUE(player.Spin());
	App::Run(0.5f);
	SlotsMsgFactory::SlotsGameQuickStart(SLOTS_PLAY_MODE_TYPES::NORMAL_MODE);
	App::Run(0.5f);
	ASSERT_TRUE(player.PlayUntilReady(0.1f, 30));
	EXPECT_TRUE(player.Spin());
}

struct LionGoldModel : testing::Test {
	// The strip is written into the shared SlotsModel and would otherwise stay there for the next
	// test.
	void TearDown() override { SlotsModel::Inst().Reset(); }
};

TEST_F(LionGoldModel, AStripMayHaveNothingButLions)
{
	SlotsModel::Inst().Reset();
	// Whoever looks for a different symbol on this strip finds none, so making the spin data must
	// come to an end without one.
	Arrange(SlotsModel::Inst().state).roller_normal = {{RezivivEdodDefine::SYMBOL_H1, RezivivEdodDefine::SYMBOL_H1}};
	Obj<RezivivEdodModel> model = New<RezivivEdodModel>();
	model->GenerateNewSpinData();
	EXPECT_EQ(model->StoppingSymbol(0, 9).code, RezivivEdodDefine::SYMBOL_H1);
}
