/*
 * Checks the machine with the drum, whose knocks move stopped reels to their result, and with the
 * wheel that can follow a spin. DragonDrumTest plays it on the screen through SlotsPlayer and
 * compares symbols, windows and coins. DragonDrumModel works without a screen: it asks the
 * server's logic for results directly, or gives the client's model messages and arranged reels and
 * reads back rewards, effects and symbols.
 */
#include "client/View.h"
#include "client/slots/games/ReelSymbol.h"
#include "client/slots/machines/dragon_drum/VadudodAvuzModel.h"
#include "client/slots/reels/SlotsController.h"
#include "sandbox/slots/Machines.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/SlotsPlayer.h"

using namespace std;
using namespace NS_SLOTS;
using namespace NS_FORTUNE_DRUM;

struct DragonDrumTest : testing::Test {
	// The visible symbols, wherever a knock has moved the reels.
	static Cells VisibleSymbols()
	{
		Ref<SlotsController> reels = FindByName("reels")->Get<SlotsController>();
		Cells seen(5, vector<int>(3));
		for(int column = 0; column < 5; ++column) {
			// The pool also holds symbols that are not in use, so the inactive ones are left out.
			for(Ref<ReelSymbol> symbol : reels->GetSlotPoolSymbols<ReelSymbol>(column)) {
				// The row comes from the height: one symbol up is row 0, the middle is row 1, one
				// down is row 2. A visible symbol outside these rows makes at() throw, and the
				// name of its picture must be its code.
				if(symbol->node->IsActive())
					seen[column].at(size_t(lround(1 - symbol->node->localPos.y / reels->SymbolSize()))) = stoi(symbol->Art()->name);
			}
		}
		return seen;
	}
};

TEST_F(DragonDrumTest, WhereverAReelIsKnockedItShowsTheResult)
{
	SlotsPlayer player("VadudodAvuz");
	for(int i = 0; i < 5; ++i) {
		ASSERT_TRUE(player.Spin());
		ASSERT_TRUE(player.PlayUntilReady(0.1f));
		EXPECT_EQ(VisibleSymbols(), SlotsModel::Inst().lastResult().viewReels) << "spin " << i;
		EXPECT_EQ(player.ShownCoins(), player.Coins());
	}

	// A refused spin stops on the previous result.
	const int64_t coins = player.Coins();
	player.server->SetBehaviour(SlotsServer::REFUSES);
	ASSERT_TRUE(player.Spin());
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	EXPECT_EQ(VisibleSymbols(), SlotsModel::Inst().lastResult().viewReels);
	EXPECT_EQ(player.ShownCoins(), coins);
}

TEST_F(DragonDrumTest, AJackpotOfALeftWheelIsShownLater)
{
	SlotsPlayer player("VadudodAvuz");
	auto hasWheel = [] { return bool(FindByName("btnTurn")); };

	// Spins until the server grants a wheel, at most 20 times, and stops before the wheel has been
	// turned.
	for(int i = 0; i < 20 && !VadudodAvuzModel::Inst().CheckTransToFortune(); ++i) {
		ASSERT_TRUE(player.PlayUntilReady(0.1f));
		ASSERT_TRUE(player.Spin());
		// The loop below ends at READY, so the spin gets a second to leave that state first.
		App::Run(1);
		for(int k = 0; k < 400 && !VadudodAvuzModel::Inst().CheckTransToFortune() && SlotsModel::Inst().GetGameStatus() != READY; ++k) {
			player.PressAll();
			App::RunFrame(0.1f);
		}
	}

	ASSERT_TRUE(VadudodAvuzModel::Inst().CheckTransToFortune());
	// The player leaves and returns with the wheel still to be turned; after it has been played,
	// entering once more must not bring it back.
	player.Enter();
	EXPECT_TRUE(player.WaitUntil(hasWheel)) << "it waits for the player";
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	EXPECT_EQ(player.ShownCoins(), player.Coins());

	player.Enter();
	EXPECT_FALSE(hasWheel()) << "the player has seen it";
}

TEST_F(DragonDrumTest, TellsTheFreeGamesWinOnceAlsoAfterTheWheel)
{
	SlotsPlayer player("VadudodAvuz");
	for(int i = 0; i < 6; ++i) {
		ASSERT_TRUE(player.PlayUntilReady(0.1f));
		ASSERT_TRUE(player.Spin());
	}

	// The free games have to be running before the server's machine is changed below.
	ASSERT_TRUE(player.WaitUntil([&] { return player.Totals().freeSpins >= 2; }, player.buttons));

	// The next free game brings the wheel, and is the last.
	MachineLogic::Archive archive{.values = {{"freeLeft", 1}}, .isReading = true};
	// With isReading set, Serialize takes the values over into the server's machine, which then
	// has one free game left.
	player.server->Machine().Serialize(archive);

	int resultWindows = 0, wheels = 0;
	// At most 150 seconds of play; it ends when the result has been shown and the machine is ready
	// again.
	for(int i = 0; i < 1500 && !(resultWindows && SlotsModel::Inst().GetGameStatus() == READY); ++i) {
		// Looked up before and after the frame, so a window is counted when it appears and not
		// once for every frame it stays open.
		const bool hadResult = bool(FindByName("FreeGameWin"));
		const bool hadWheel = bool(FindByName("btnTurn"));
		player.PressAll();
		App::RunFrame(0.1f);
		resultWindows += !hadResult && FindByName("FreeGameWin");
		wheels += !hadWheel && FindByName("btnTurn");
	}

	EXPECT_EQ(wheels, 1);
	EXPECT_EQ(resultWindows, 1);
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	EXPECT_EQ(player.ShownCoins(), player.Coins());
}

struct DragonDrumModel : testing::Test {
	void TearDown() override { SlotsModel::Inst().Reset(); }
};

TEST_F(DragonDrumModel, NoTwoSignsOfFreeGamesHangThereUnwon)
{
	Account account;
	Obj<MachineLogic> logic = Machines::Create("VadudodAvuz", account);
	constexpr int FREE_GAMES = 9;
	for(int i = 0; i < 500; ++i) {
		Json result = logic->Spin(1000);
		// Two such signs on the wheel list without any free game won would look like a promise, so
		// one is the most. Spins that did win free games are not checked.
		if(!logic->FreeSpins())
			EXPECT_LE(ranges::count(result.At("wheel_list").As<vector<int>>(), FREE_GAMES), 1);
	}
}

TEST_F(DragonDrumModel, RewardsTellNothingWhenTheServerDoesNot)
{
	Obj<VadudodAvuzModel> made = New<VadudodAvuzModel>();
	VadudodAvuzModel &model = *made;
	model.ChooseRandomRewards();
	EXPECT_EQ(model.GetReward(0), 0);

	// There are multiples now but no wheel_list, and without the list no place has a reward.
	model.ParseTableCall(Json::Parse(R"({"wheel_multiple": {"1": -1}})"));
	model.ChooseRandomRewards();
	EXPECT_EQ(model.GetReward(0), 0) << "the wheel is not offered before the first spin";

	// The list names what lies at each place, and the multiples say what it is worth. Place 0
	// holds 1, worth 5; place 1 holds 7, which has no multiple and gives 0; place 2 holds 2, whose
	// -2 leads to the special game. Place 4 is beyond the list.
	model.ParseTableCall(Json::Parse(R"({"wheel_multiple": {"1": 5, "2": -2}, "wheel_list": [1, 7, 2]})"));
	EXPECT_EQ(model.GetReward(0), 5);
	EXPECT_EQ(model.GetReward(1), 0) << "an unknown one";
	EXPECT_TRUE(model.CheckTransToSpecialByColumn(2));
	EXPECT_EQ(model.GetReward(4), 0);

	model.ParseTableCall(Json::Parse(R"({"action": "spin", "jackpot_type": "mini", "jackpot_wins": 100})"));
	EXPECT_TRUE(model.CheckTransToFortune());
	model.ParseTableCall(Json::Parse(R"({"action": "spin"})"));
	EXPECT_FALSE(model.CheckTransToFortune()) << "a jackpot is won once";
}

TEST_F(DragonDrumModel, KnocksBringTheResultOutOfWhatTheStripHasBesideIt)
{
	SlotsModel &table = SlotsModel::Inst();
	table.Reset();
	// The states are gone through in their order up to a correct answer, the point at which a
	// result is set up.
	for(SLOTS_GAME_STATUS status : {ENTER, READY, STARTED, BACK_CORRECT})
		table.SetGameStatus(status);
	const int wild = VadudodAvuzDefine::SYMBOL_WILD, drum = VadudodAvuzDefine::SYMBOL_SCATTER;
	// Around the three wilds the strip has 1003 before and 1004 after; the checks on the single
	// knocks below rely on these neighbours.
	Arrange(table.state).roller_normal = {{1001, 1002, 1003, wild, wild, wild, 1004, drum, 1005}};

	using enum VadudodAvuzDefine::DRUM_EFFECT;
	struct Case {
		vector<int> reel;
		set<VadudodAvuzDefine::DRUM_EFFECT> shows;
	};

	// Each case lists exactly the effects that may occur: none may be missing and no other may
	// turn up.
	const Case CASES[] = {
		{{wild, wild, wild}, {NORMAL, ONLY_WILD_CW_1, ONLY_WILD_CW_2, ONLY_WILD_CCW_1, ONLY_WILD_CCW_2}},
		{{drum, wild, wild}, {WITH_BONUS_NORMAL, WITH_BONUS_UPSIDE}},
		{{wild, drum, wild}, {WITH_BONUS_NORMAL}},
		{{wild, wild, drum}, {WITH_BONUS_NORMAL, WITH_BONUS_BOTTOM}},
		{{drum, drum, drum}, {WITH_BONUS_NORMAL}},
		{{1001, wild, drum}, {NORMAL}},
	};

	for(const Case &c : CASES) {
		Arrange(table.lastResult).viewReels = {c.reel};
		Obj<VadudodAvuzModel> model = New<VadudodAvuzModel>();
		set<VadudodAvuzDefine::DRUM_EFFECT> shows;

		// The effect is drawn at random, so it takes many draws to see all those listed.
		for(int i = 0; i < 100; ++i) {
			model->SetupResultData();
			shows.insert(model->drumShow().drumEffect);
			const int knocks = model->Knocks();
			for(int row = 0; row < 3; ++row) {
				// The knocks shift the reel by this many rows, so what ends in a row lies that
				// many rows earlier at first. With one knock, the result of row 0 starts at row
				// -1.
				EXPECT_EQ(model->ResultSymbol(0, row - knocks).code, c.reel[row]);
				// A symbol that will be moved out of the window is not part of the result. With
				// one knock, row 2 goes to row 3, so it must be an ordinary symbol.
				if(int seen = row + knocks; seen < 0 || seen > 2)
					EXPECT_LT(model->ResultSymbol(0, row).code, wild) << "beside it is nothing that promises more";
			}

			if(model->drumShow().drumEffect == ONLY_WILD_CW_1)
				EXPECT_EQ(model->ResultSymbol(0, 2).code, 1004);
			if(model->drumShow().drumEffect == ONLY_WILD_CCW_1)
				EXPECT_EQ(model->ResultSymbol(0, 0).code, 1003);
		}
		EXPECT_EQ(shows, c.shows);
	}
}
