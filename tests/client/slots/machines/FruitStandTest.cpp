/*
 * Plays the VudozOdidudu machine into its free games, where it checks the shown factor and what
 * happens without an answer, and gives the model boards written by hand to test its row of stars.
 * In the played tests the third spin leads to the free games. The boards go into the shared
 * SlotsModel, and SetupResultData has to follow each change before the machine is asked about it.
 */
#include "client/View.h"
#include "client/slots/machines/fruit_stand/VudozOdiduduModel.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/SlotsPlayer.h"

using namespace std;
using namespace NS_SLOTS;

struct FruitStandTest : testing::Test {
	SlotsPlayer player{"VudozOdidudu"};
	VudozOdiduduModel &machine = VudozOdiduduModel::Inst();
};

TEST_F(FruitStandTest, EachFreeGameCountsMoreAlsoForWhoLeaves)
{
	for(int i = 0; i < 3; ++i) {
		ASSERT_TRUE(player.Spin());
		ASSERT_TRUE(i == 2 || player.PlayUntilReady(0.1f));
	}

	auto hasPlayed = [](int count) {
		// There are eight free games, so 8 - count are left after count of them.
		return SlotsModel::Inst().GetGameType() == FREE_GAME && SlotsModel::Inst().GetFreeGame().free_game_left_count == 8 - count &&
			SlotsModel::Inst().GetGameStatus() == READY;
	};

	for(int count : {0, 1, 2}) {
		ASSERT_TRUE(player.WaitUntil([&] { return hasPlayed(count); }, player.buttons));
		// The counts 0, 1 and 2 show x1, x2 and x4.
		EXPECT_EQ(FindByName("FreeNum")->Get<LabelBase>()->text, "x" + to_string(count ? 2 * count : 1));
		if(count == 1)
			player.Enter();
	}

	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	EXPECT_EQ(SlotsPlayer::ShownCoins(), player.Coins());
	EXPECT_FALSE(FindByName("FreeNumParent")->IsLive());
}

TEST_F(FruitStandTest, OnlyAnUnbrokenRowOfStarsCounts)
{
	constexpr int STAR = 1201;
	SlotsModel &model = SlotsModel::Inst();
	// Each inner list is a reel. Reels 0 to 3 have a star and reel 4 has none.
	Arrange(model.lastResult).viewReels = {
		{STAR, 1002, STAR}, {1001, STAR, 1004}, {1001, 1002, STAR}, {1005, STAR, 1007}, {1008, 1006, 1007}};
	machine.SetupResultData();
	EXPECT_TRUE(machine.CheckFreeGame(4));
	EXPECT_FALSE(machine.CheckFreeGame());
	EXPECT_EQ(machine.GetDelayStopTimeList().size(), 5u);

	// Four reels still have a star, but the gap on reel 1 ends the row after reel 0.
	Arrange(model.lastResult).viewReels[1][1] = 1001;
	Arrange(model.lastResult).viewReels[4][0] = STAR;
	machine.SetupResultData();
	EXPECT_FALSE(machine.CheckFreeGame(4));
	EXPECT_TRUE(machine.GetDelayStopTimeList().empty());
	EXPECT_TRUE(machine.CanHelpWin(STAR, 0));
	EXPECT_FALSE(machine.CanHelpWin(STAR, 2));
}

// The reels of a free game wait for the new number, but stop after a while without an answer.
TEST_F(FruitStandTest, AFreeGameWithoutAnswerCanBePlayedAgain)
{
	for(int i = 0; i < 3; ++i) {
		ASSERT_TRUE(player.Spin());
		ASSERT_TRUE(i == 2 || player.PlayUntilReady(0.1f));
	}

	auto press = [&](float seconds) {
		for(float time = 0; time < seconds; time += 0.1f) {
			player.PressAll();
			App::RunFrame(0.1f);
		}
	};
	while(SlotsModel::Inst().GetGameType() != FREE_GAME)
		press(0.1f);

	player.server->SetBehaviour(SlotsServer::IGNORES);
	press(25);
	player.server->SetBehaviour(SlotsServer::NORMAL);
	// Lets PlayUntilReady start the unanswered free game again.
	player.buttons.push_back("Btn_leftCountInSpecial");
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	EXPECT_EQ(SlotsPlayer::ShownCoins(), player.Coins());
}
