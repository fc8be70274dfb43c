/*
 * Checks the machine whose coins stay on the reels during the bonus game: when its reels wait,
 * what the coins pay, and how the choice of free games survives a lost answer. The first test only
 * arranges results and asks the model for stopping times. The others play through SlotsPlayer,
 * where the server's spins follow a set tour by default, or chance in DragonTideChoiceTest.
 * WaitUntil drives the play and can be told which buttons it may press.
 */
#include "client/View.h"
#include "client/slots/framework/SlotsGameTypes.h"
#include "client/slots/machines/dragon_tide/DuduvidUvudovaModel.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "client/ui/windows/Popup.h"
#include "sandbox/account/TestSettings.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/SlotsPlayer.h"

using namespace std;
using namespace NS_SLOTS;

struct DragonTideTest : testing::Test {
	explicit DragonTideTest(SlotsServer::Spins spins = SlotsServer::ON_TOUR) : player("DuduvidUvudova", spins) {}

	static Text TextOf(const Text &label) { return FindByName(label)->Get<LabelBase>()->text; }

	SlotsPlayer player;
	DuduvidUvudovaModel &machine = DuduvidUvudovaModel::Inst();
};

struct DragonTideChoiceTest : DragonTideTest {
	DragonTideChoiceTest() : DragonTideTest(SlotsServer::BY_CHANCE)
	{
		// The setting is written into the account first, and then the server is replaced, so that
		// the new one starts with it.
		player.sandbox->account.Write(TestSettings::TOUR, "other");
		player.ReplaceServer();
	}
};

TEST_F(DragonTideTest, ReelsWaitOnlyForWhatCanStillCome)
{
	constexpr int PEARL = 1201;
	constexpr int COIN = 1503;
	constexpr int MINI = 1511;
	struct Case {
		const char *what;
		Cells reels;
		vector<float> delays;
	};

	// Stops are 0.3 seconds apart, or 2.5 while something can still come. Pearls on reels 0 and 3
	// leave only the last to wait for, at 0.9 + 2.5 = 3.4. Jackpots count as coins: two coins and
	// a MINI are three and not enough, while three coins and a MINI are four and make the
	// remaining reels wait.
	const Case CASES[] = {
		{"nothing", {{1, 2, 3}, {1, 2, 3}, {1, 2, 3}, {1, 2, 3}, {1, 2, 3}}, {}},
		{"pearls on two reels", {{PEARL, 2, 3}, {1, PEARL, 3}, {1, 2, 3}, {1, 2, 3}, {1, 2, 3}}, {0, 0.3f, 2.8f, 5.3f, 7.8f}},
		{"the second one later", {{PEARL, 2, 3}, {1, 2, 3}, {1, PEARL, 3}, {1, 2, 3}, {1, 2, 3}}, {0, 0.3f, 0.6f, 3.1f, 5.6f}},
		{"only the last reel is left", {{PEARL, 2, 3}, {1, 2, 3}, {1, 2, 3}, {PEARL, 2, 3}, {1, 2, 3}}, {0, 0.3f, 0.6f, 0.9f, 3.4f}},
		{"three coins", {{COIN, COIN, 3}, {1, 2, MINI}, {1, 2, 3}, {1, 2, 3}, {1, 2, 3}}, {}},
		{"four coins, jackpots among them", {{COIN, COIN, 3}, {1, COIN, MINI}, {1, 2, 3}, {1, 2, 3}, {1, 2, 3}},
			{0, 0.3f, 2.8f, 5.3f, 7.8f}},
	};
	for(const Case &c : CASES) {
		SCOPED_TRACE(c.what);
		Arrange(SlotsModel::Inst().lastResult).viewReels = c.reels;
		// The same model serves all cases, so this must replace whatever the case before has left.
		machine.SetupResultData();
		vector<float> delays = machine.GetDelayStopTimeList();

		ASSERT_EQ(delays.size(), c.delays.size());
		for(size_t i = 0; i < delays.size(); ++i)
			EXPECT_NEAR(delays[i], c.delays[i], 0.001f);
	}
}

// The player leaves after the first spin of the bonus game.
TEST_F(DragonTideTest, CoinsStayWhereTheyAreAndAddUpToWhatIsPaid)
{
	// Makes a condition for WaitUntil: the bonus game is ready for the next press with exactly
	// this many spins left.
	auto spinsLeft = [](int count) {
		return [count] {
			return SlotsModel::Inst().GetGameType() == BONUS_GAME && SlotsModel::Inst().GetGameStatus() == READY &&
				SlotsModel::Inst().GetBonusGame().bonus_game_left_count == count;
		};
	};

	ASSERT_TRUE(player.Spin() && player.PlayUntilReady(0.1f) && player.Spin());
	// Taken before the bonus game pays, so the difference at the end is its win alone.
	int64_t before = player.Totals().won;
	auto hasBegun = [] {
		return SlotsModel::Inst().GetBonusGame().bonus_game_left_count == 3 && SlotsModel::Inst().GetGameType() == BONUS_GAME;
	};
	ASSERT_TRUE(player.WaitUntil(hasBegun, player.buttons));
	ASSERT_TRUE(player.WaitUntil(spinsLeft(2), player.buttons));

	// A copy of the reels after the first bonus spin, to compare with what the player finds on
	// return.
	const Cells coins = SlotsModel::Inst().lastResult().viewReels;
	player.Enter();
	for(size_t column = 0; column < coins.size(); ++column) {
		for(size_t row = 0; row < coins[column].size(); ++row) {
			// Only held coins must be in their old places; the other symbols may differ.
			EXPECT_TRUE(!DuduvidUvudovaDefine::IsHeld(coins[column][row]) ||
				machine.ResultSymbol(int(column), int(row)).code == coins[column][row]);
		}
	}

	// WIN on the bar counts up with the sum, which has reached its place when the result is shown.
	auto amountOf = [](const Text &number) { return FindByName(number)->Get<CountUpLabel>()->Amount(); };
	// Called again and again while waiting, so the two numbers are compared all along the count
	// and not just at its end.
	auto isResultShown = [&] {
		if(FindByName("Score"))
			EXPECT_EQ(amountOf("Text_totalWin"), amountOf("sum"));
		return bool(FindByName("BounsResultWindow"));
	};

	ASSERT_TRUE(player.WaitUntil(isResultShown, {"btnTurn", "Btn_spin", "Btn_leftCountInSpecial"}));
	int64_t sum = 0;
	for(int column = 0; column < 5; ++column) {
		// All fifteen places are added up, and their sum must be both what the server has paid and
		// what the screen shows.
		for(int row = 0; row < 3; ++row)
			sum += machine.ResultSymbol(column, row).number;
	}
	EXPECT_EQ(sum, player.Totals().won - before);
	EXPECT_EQ(amountOf("sum"), sum);

	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	EXPECT_EQ(SlotsPlayer::ShownCoins(), player.Coins());
}

TEST_F(DragonTideChoiceTest, StopSendsTheDragonBackAndAChoiceHoldsWhoseAnswerIsLost)
{
	// All fifteen coins come before the choice.
	ASSERT_TRUE(player.Spin() && player.PlayUntilReady(0.1f) && player.Spin());
	ASSERT_TRUE(player.WaitUntil([] { return bool(FindByName("1510_LongBosswalk")); }));
	// Stop is pressed while the dragon is on its way, and a tenth of a second later it must be
	// gone.
	EXPECT_TRUE(SlotsPlayer::Press("Btn_stop"));
	App::Run(0.1f);
	EXPECT_FALSE(FindByName("1510_LongBosswalk"));
	ASSERT_TRUE(player.WaitUntil([] { return bool(FindByName("choice3")); }));
	App::Run(0.5f);

	player.server->SetBehaviour(SlotsServer::LOSES_ANSWERS);
	EXPECT_TRUE(SlotsPlayer::Press("choice3"));
	// The first choice is already sent although its answer is lost, so another one can no longer
	// be pressed.
	EXPECT_FALSE(SlotsPlayer::Press("choice1"));
	// The answer stays away for 14 seconds before the server behaves normally again.
	App::Run(14);

	player.server->SetBehaviour(SlotsServer::NORMAL);
	ASSERT_TRUE(player.WaitUntil([] { return SlotsModel::Inst().GetGameType() == FREE_GAME; }, {"btnCollect"}));
	App::Run(0.1f);
	// The free game must be the one that was chosen: the two multipliers, read one after the
	// other, and its seven games.
	EXPECT_EQ(TextOf("WildNum1") + TextOf("WildNum2"), "x3x5");
	EXPECT_EQ(TextOf("FreeNum"), "7");
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	EXPECT_EQ(SlotsPlayer::ShownCoins(), player.Coins());
}
