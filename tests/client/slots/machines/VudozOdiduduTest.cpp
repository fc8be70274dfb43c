/*
 * Checks two rules of the VudozOdidudu machine: the multiplier that grows with each free game, and
 * the stars that are replaced when they cannot count. The first is played on the screen, the
 * second is set up directly in the model.
 */
#include "Shell.h"
#include "SlotsPlayer.h"
#include "View.h"
#include "VudozOdiduduModel.h"

using namespace std;
using namespace NS_SLOTS;

struct FruitStands : testing::Test {
	static void SetUpTestSuite() { Shell::Start(); }

	SlotsPlayer player{"VudozOdidudu"};
	VudozOdiduduModel &machine = VudozOdiduduModel::Inst();
};

TEST_F(FruitStands, EachFreeGameCountsMoreAlsoForWhoLeaves)
{
	for(int i = 0; i < 3; ++i) {
		ASSERT_TRUE(player.Spin());
		// The third spin opens the free games and is not waited out, so that the loop below can
		// see them from the start.
		ASSERT_TRUE(i == 2 || player.Settle(0.1f));
	}
	// There are 8 free games, so after two of them 6 are left.
	auto hasPlayed = [](int count) { return SlotsModel::Inst().GetGameType() == FREE_GAME && SlotsModel::Inst().free_game_left_count == 8 - count && SlotsModel::Inst().GetGameStatus() == READY; };
	for(int count : {0, 1, 2}) {
		for(int i = 0; i < 600 && !hasPlayed(count); ++i) {
			player.Press("btnCollect");
			player.Press("btnTap");
			App::Frame(0.1f);
		}
		ASSERT_TRUE(hasPlayed(count));
		// The text goes from 1x to 2x and 4x. The player leaves after the first game, so 4x also
		// shows that the count survived the return.
		EXPECT_EQ(FindByName("FreeNum")->Get<Lettering>()->text, count ? to_string(2 * count) + "x" : "1x");
		if(count == 1)
			player.Enter();
	}
	ASSERT_TRUE(player.Settle(0.1f));
	EXPECT_EQ(SlotsPlayer::ShownCoins(), player.Coins());
	EXPECT_FALSE(FindByName("FreeNumParent")->IsLive());
}

TEST_F(FruitStands, AStarBehindAWinGivesWayToAFruitThatWinsNothing)
{
	SlotsModel &model = SlotsModel::Inst();
	model.viewReels = {{1001, 1002, 1003}, {1201, 1001, 1004}, {1001, 1201, 1201}, {1005, 1006, 1007}, {1008, 1006, 1007}};
	model.winLines = Json::Array({{{"symbol_item", 1001}, {"symbol_index", Json::Array({Json::Array({0, 0}), Json::Array({1, 1}), Json::Array({2, 0})})}}});
	machine.SetupResultData();
	// The fruits 1001 to 1003 stand on the first reel and could add to a win, so the new one must
	// come from 1004 to 1008.
	int first = machine.GetResultSymbol(1, 0).code, second = machine.GetResultSymbol(2, 1).code;
	EXPECT_GE(first, 1004);
	EXPECT_LE(first, 1008);
	EXPECT_NE(second, 1201);
	EXPECT_NE(second, 1001);
	EXPECT_EQ(machine.GetResultSymbol(2, 2).code, 1201);

	// Where they count they stay.
	model.viewReels[0][1] = model.viewReels[3][1] = 1201;
	// The star is back, so the first setup must have left viewReels itself unchanged.
	machine.SetupResultData();
	EXPECT_EQ(machine.GetResultSymbol(1, 0).code, 1201);
	EXPECT_EQ(machine.GetDelayStopTimeList().size(), 5u);
}
