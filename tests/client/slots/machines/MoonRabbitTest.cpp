/*
 * Checks the free-game trigger and the picking game of the Zavovizivav machine. The first test
 * writes reels straight into the last result and asks the model for its count and its stop times.
 * The later tests play through the screen instead: two spins open the picking game, then one cake
 * is turned over and the player leaves or meets a refusal. Each must find the game again as it
 * stood on the server.
 */
#include "client/View.h"
#include "client/slots/machines/moon_rabbit/ZavovizivavModel.h"
#include "client/slots/ways/FortuneGame.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/SlotsPlayer.h"

using namespace std;
using namespace NS_SLOTS;

struct MoonRabbitTest : testing::Test {
	static bool CanPick() { return SlotsModel::Inst().GetGameType() == FORTUNE_GAME && SlotsModel::Inst().GetGameStatus() == READY; }
	// Gives 0 while the cake is still covered, which is how the tests tell a turned cake from the
	// others.
	static int Item(int cell) { return FindByName("pick" + to_string(cell))->Find("turn")->Get<FortuneSymbol>()->symbolId(); }

	SlotsPlayer player{"Zavovizivav"};
};

// One letter for each reel: S for a moon, W for a wild, a dot for neither.
TEST_F(MoonRabbitTest, MoonsCountFromTheLeftWithoutAGap)
{
	// The reels, the length of the run, and when each reel stops. A reel stops 0.3 seconds after
	// the one before it, or 2.5 seconds if all reels before it are moons and there are at least
	// two. For "SSW.." that gives 0, 0.3, 2.8, 5.3, and then 5.6, since the fourth reel broke the
	// run. With fewer than two moons at the left the list stays empty.
	const tuple<Text, int, vector<float>> cases[]{
		{"S.SSS", 1, {}},
		{"SW.SS", 2, {0, 0.3f, 2.8f, 3.1f, 3.4f}},
		{"SSW..", 3, {0, 0.3f, 2.8f, 5.3f, 5.6f}},
		{"WSSW.", 4, {0, 0.3f, 2.8f, 5.3f, 7.8f}},
		{".SSSS", 0, {}},
	};

	ZavovizivavModel &machine = ZavovizivavModel::Inst();
	for(const auto &[reels, run, delays] : cases) {
		Arrange(SlotsModel::Inst().lastResult).viewReels.clear();
		const map<char, int> codes{
			{'S', ZavovizivavDefine::SYMBOL_SCATTER},
			{'W', ZavovizivavDefine::SYMBOL_WILD},
			{'.', ZavovizivavDefine::SYMBOL_L1},
		};
		for(char reel : reels)
			Arrange(SlotsModel::Inst().lastResult).viewReels.push_back({1006, codes.at(reel), 1008});

		// The model works from what this call takes over, so it must follow the change to the
		// reels.
		machine.SetupResultData();
		EXPECT_EQ(machine.CheckTransToFree(), run) << reels;
		EXPECT_EQ(machine.WinsChoice(), run >= 3) << reels;
		const vector<float> modelDelays = machine.GetDelayStopTimeList();
		ASSERT_EQ(modelDelays.size(), delays.size()) << reels;
		for(size_t i = 0; i < delays.size(); ++i)
			EXPECT_NEAR(modelDelays[i], delays[i], 0.001f) << reels;
	}
}

// The second spin fills the bowl, which opens the game with the moon cakes.
struct MoonCakesTest : MoonRabbitTest {
	static constexpr int FIRST_REAL_ITEM = 101;

	void SetUp() override
	{
		ASSERT_TRUE(player.Spin());
		ASSERT_TRUE(player.PlayUntilReady(0.1f));
		EXPECT_EQ(ZavovizivavModel::WildCount(), 2);
		// Left unfinished on purpose, so that each test decides what happens while the bowl fills.
		ASSERT_TRUE(player.Spin());
	}

	// Returns what was below it.
	int TurnOverSeventhCake()
	{
		// EXPECT rather than ASSERT, because ASSERT can only leave a function that returns void.
		// The second wait lasts until the pick has been answered.
		EXPECT_TRUE(player.WaitUntil(CanPick));
		EXPECT_TRUE(player.Press("pick7"));
		EXPECT_TRUE(player.WaitUntil(CanPick));
		EXPECT_GE(Item(7), FIRST_REAL_ITEM);
		return Item(7);
	}

	void ExpectOnlySeventhTurned(int item)
	{
		EXPECT_EQ(Item(7), item);
		EXPECT_EQ(Item(1), 0);
		ASSERT_TRUE(player.PlayUntilReady(0.1f));
		EXPECT_EQ(SlotsPlayer::ShownCoins(), player.Coins());
	}
};

TEST_F(MoonCakesTest, ComeAlsoWhenThePlayerLeavesBeforeTheBowlOverflows)
{
	App::Run(0.5f);
	player.Enter();
	ASSERT_TRUE(player.WaitUntil(CanPick));
	EXPECT_EQ(ZavovizivavModel::WildCount(), 0);
	EXPECT_FALSE(player.Press("Btn_spin"));
}

TEST_F(MoonCakesTest, StayTurnedOverWhenThePlayerLeaves)
{
	const int item = TurnOverSeventhCake();
	player.Enter();
	ASSERT_TRUE(player.WaitUntil(CanPick));
	ExpectOnlySeventhTurned(item);
}

TEST_F(MoonCakesTest, StayTurnedOverWhenTheNextPickIsRefused)
{
	const int item = TurnOverSeventhCake();
	player.server->SetBehaviour(SlotsServer::REFUSES);
	// The press is repeated until the button takes it. The refused cake must be covered again
	// afterwards, with its item back at 0.
	ASSERT_TRUE(player.WaitUntil([] { return SlotsPlayer::Press("pick1"); }));
	App::Run(1);
	player.server->SetBehaviour(SlotsServer::NORMAL);
	ASSERT_TRUE(player.WaitUntil(CanPick));
	ExpectOnlySeventhTurned(item);
}
