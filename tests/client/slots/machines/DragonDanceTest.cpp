/*
 * Checks the machine with the firecracker bonus game: what it pays, how it survives a return or a
 * refused spin, and how it follows free games. DragonDanceTest plays through SlotsPlayer; where
 * the course must be exact, the server is told to ignore spins and Answer delivers the results
 * instead. DragonDanceModel needs no screen: it feeds messages or arranged reels to a new model
 * and reads the strip of rewards and the stopping times.
 */
#include "client/View.h"
#include "client/net/NetCenter.h"
#include "client/slots/games/ReelSymbol.h"
#include "client/slots/games/RewardPlate.h"
#include "client/slots/machines/dragon_dance/ZivezaRevodModel.h"
#include "client/slots/reels/SlotsController.h"
#include "client/ui/windows/Popup.h"
#include "sandbox/shared/MachineNumber.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/SlotsPlayer.h"

using namespace std;
using namespace NS_SLOTS;
using namespace NS_DRAGON_DANCE;

struct DragonDanceTest : testing::Test {
	// Delivers the answer to a spin.
	static void Answer(Json result)
	{
		// An answer that is complete but wins nothing; the fields of result replace these or are
		// added to them, so a test names only what matters to it.
		Json whole{
			{"action", "spin"},
			{"code", 0},
			{"gameId", MachineNumber::DRAGON_DANCE},
			{"total_win", 0},
			{"win_chip", 0},
			{"win_lines", Json::Array()},
		};
		for(const auto &[name, value] : result.Members())
			whole.Set(name, value);
		NetCenter::Deliver({{"cmd", "table_call"}, {"result", whole}});
	}

	// Fills the first reels with the code and the others with a mixture. Reels(code, 2) has two
	// full reels, and the last one reads 1006, 1002, 1008.
	static Json Reels(int code, int reels)
	{
		Json cells = Json::Array();
		for(int i = 0; i < 5; ++i)
			cells.Append(i < reels ? Json::Array({code, code, code}) : Json::Array({1006 + i % 4, 1002, 1007 + i % 3}));
		return cells;
	}

	SlotsPlayer player{"ZivezaRevod"};
	SlotsModel &model = SlotsModel::Inst();
	ZivezaRevodModel &machine = ZivezaRevodModel::Inst();
};

TEST_F(DragonDanceTest, EachFirecrackerBringsWhatLiesBelowIt)
{
	for(int i = 0; i < 2; ++i) {
		ASSERT_TRUE(player.Spin());
		// Only the first spin is played to its end; the second one leads into the bonus game and
		// must be left running.
		ASSERT_TRUE(i || player.PlayUntilReady(0.1f));
	}
	ASSERT_TRUE(player.WaitUntil([&] { return model.GetGameType() == BONUS_GAME; }));
	// The player leaves in the middle, and finds the same firecrackers again.
	ASSERT_TRUE(player.WaitUntil([&] { return machine.game().spinsLeft == 2 && model.GetGameStatus() == READY; }));
	// A copy, because entering again fills the game anew from the server.
	vector<int> caught = machine.game().caughtFirecrackers;
	player.Enter();
	EXPECT_EQ(model.GetGameType(), BONUS_GAME);
	// A firecracker once caught stays caught, 1 against 1; a place that was 0 may have become 1,
	// so equality would ask too much.
	for(size_t i = 0; i < caught.size(); ++i)
		EXPECT_LE(caught[i], machine.game().caughtFirecrackers[i]);

	ASSERT_TRUE(player.WaitUntil([&] { return machine.CheckBonusToEnd() && model.GetGameStatus() == SHOW_REWARD; }));
	Ref<SlotsController> crackers = FindByName("firecrackerMachine")->Get<SlotsController>();
	Ref<SlotsController> rewards = FindByName("rewardMachine")->Get<SlotsController>();
	// The symbols are read by their places below, which is right only when the strip has stopped.
	ASSERT_TRUE(player.WaitUntil([&] { return rewards->SlotsStates() == SlotsController::Idle; }));
	EXPECT_EQ(FindByName("rack")->Find("right/count")->Get<LabelBase>()->text,
		to_string(ranges::count(machine.game().caughtFirecrackers, 1)));

	int64_t sum = 0;
	for(int i = 0; i < ZivezaRevodModel::FIRECRACKERS; ++i) {
		// The strip is a single reel lying across the five columns. Its visible symbols start one
		// place later, so column 0 belongs to symbol 1.
		Ref<RewardPlate> reward = rewards->GetSlotViewSymbol<RewardPlate>(0, i + 1);
		EXPECT_NEAR(crackers->ColumnsObjects.At(i)->WorldPos().x, reward->node->WorldPos().x, 1) << "it must lie below it";
		const bool hasCracker = bool(crackers->GetSlotViewSymbol<ReelSymbol>(i, 0)->Art());
		EXPECT_EQ(hasCracker, machine.CheckBonusFirecrackerColumnResult(i));
		// Only rewards under a caught firecracker count; WinOf turns the multiple into chips, and
		// the sum must be what the server has paid.
		sum += hasCracker ? machine.WinOf(reward->multiple) : 0;
	}

	EXPECT_GT(sum, 0);
	EXPECT_EQ(sum, model.lastResult().once_win_chip);
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	EXPECT_EQ(player.ShownCoins(), player.Coins());
}

TEST_F(DragonDanceTest, AFirecrackerSpinThatFailsIsNotCounted)
{
	player.Spin();
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	player.Spin();
	ASSERT_TRUE(player.WaitUntil([&] { return model.GetGameType() == BONUS_GAME; }));

	player.server->SetBehaviour(SlotsServer::REFUSES);
	// The spin must first be seen to leave READY, or the next wait would be satisfied at once by
	// the state before it. Either of the two states proves that.
	ASSERT_TRUE(player.WaitUntil([&] { return model.GetGameStatus() == STARTED || model.GetGameStatus() == BACK_ERROR; }));
	ASSERT_TRUE(player.WaitUntil([&] { return model.GetGameStatus() == READY; }));
	// The refused spin gives its turn back: all three are left.
	EXPECT_EQ(machine.game().spinsLeft, 3);
	// Three seconds without a press show that the game does not try again by itself.
	App::Run(3);
	EXPECT_EQ(model.GetGameStatus(), READY) << "the player presses again";

	player.server->SetBehaviour(SlotsServer::NORMAL);
	ASSERT_TRUE(player.Press("Btn_spin"));
	EXPECT_TRUE(player.WaitUntil([&] { return model.GetGameStatus() == SHOW_REWARD; }));
}

TEST_F(DragonDanceTest, TheLastFreeGameEndsAfterItsFirecrackers)
{
	player.server->SetBehaviour(SlotsServer::IGNORES);
	Json over{{"count", 0}, {"fg_count_total", 8}};

	// Presses whatever is offered until the next spin has started, and only then answers, since an
	// answer must belong to a running spin.
	auto play = [&](Json result) {
		ASSERT_TRUE(player.WaitUntil([&] {
			player.PressAll();
			return model.GetGameStatus() == STARTED;
		}));
		Answer(result);
	};

	ASSERT_TRUE(player.Spin());
	Answer({{"item_list", Reels(ZivezaRevodDefine::SYMBOL_SCATTER, 1)}, {"free_game_info", {{"count", 1}, {"fg_count_total", 8}}}});
	// The last free game, with none left, brings a bonus game of one spin. The free games may end
	// only after the next answer, which has no bonus spin left.
	play({{"item_list", Reels(ZivezaRevodDefine::SYMBOL_BONUS, 2)}, {"free_game_info", over}, {"bg_info", {{"prev_gt", 1}, {"count", 1}}}});
	play({{"item_list", Reels(ZivezaRevodDefine::SYMBOL_BONUS, 0)}, {"free_game_info", over}, {"bg_info", {{"prev_gt", 1}, {"count", 0}}}});

	EXPECT_TRUE(player.PlayUntilReady(0.1f)) << "and without a strip of rewards, or any firecracker, it goes on";
	EXPECT_EQ(model.GetGameType(), NORMAL_GAME);
	EXPECT_EQ(player.Totals().spins, 0);
}

TEST_F(DragonDanceTest, BonusSymbolsAloneStartNoBonusGame)
{
	player.server->SetBehaviour(SlotsServer::IGNORES);
	ASSERT_TRUE(player.Spin());
	// Three reels are full of bonus symbols, but the answer has no bg_info, and it is this that
	// starts the bonus game.
	Answer({{"item_list", Reels(ZivezaRevodDefine::SYMBOL_BONUS, 3)}});
	EXPECT_FALSE(machine.IsBonusGame());
	ASSERT_TRUE(player.WaitUntil([&] { return model.GetGameStatus() == READY; }));
	EXPECT_EQ(model.GetGameType(), NORMAL_GAME);
}

struct DragonDanceModel : testing::Test {
	void TearDown() override { SlotsModel::Inst().Reset(); }
};

TEST_F(DragonDanceModel, TheStripOfRewardsRunsOnPastItsEnd)
{
	// A model of its own, so that nothing from the shared one is in the strip before the first
	// message.
	Obj<ZivezaRevodModel> made = New<ZivezaRevodModel>();
	ZivezaRevodModel &model = *made;
	EXPECT_EQ(model.GetBonusRewardViewSymbol(), 0);
	EXPECT_EQ(model.GetBonusRewardResultSymbol(3), 0);

	// Stops 0 and 1 both begin at the first of the three rewards. Index 4 is then one round and
	// one further, which gives -1, and index -1 goes back to the last, 7.
	for(int stop : {0, 1}) {
		model.ParseTableCall({{"action", "table_info"}, {"bonus_multiple_reel", {5, -1, 7}},
			{"bg_info", {{"bg_reel_stop", stop}, {"count", 2}}}});
		EXPECT_EQ(model.GetBonusRewardResultSymbol(0), 5);
		EXPECT_EQ(model.GetBonusRewardResultSymbol(4), -1);
		EXPECT_EQ(model.GetBonusRewardResultSymbol(-1), 7);
	}

	// The stop is close to the largest int. Divided by 3 it leaves 1, the same place as stop 1,
	// and 12 symbols further are four whole rounds, so it is 5 again.
	model.ParseTableCall({{"action", "spin"}, {"bg_info", {{"bg_reel_stop", 2'140'000'000}, {"count", 2}}}});
	EXPECT_EQ(model.GetBonusRewardResultSymbol(12), 5) << "beyond the strip it goes round";
	model.ParseTableCall({{"action", "spin"}, {"bg_info", Json::Object()}});
	// The count of the message before is kept; an empty bg_info must not be read as zero spins.
	EXPECT_EQ(model.game().spinsLeft, 2) << "nothing is said about it";
	EXPECT_FALSE(model.CheckBonusFirecrackerColumnResult(0));
}

TEST_F(DragonDanceModel, NearWinsAreWorthWaitingForOnlyWhileTheyCanComeTrue)
{
	const int dragon = ZivezaRevodDefine::SYMBOL_SCATTER, cracker = ZivezaRevodDefine::SYMBOL_BONUS;
	struct Case {
		Cells reels;
		vector<float> delays;
	};

	// Reels normally stop 0.3 seconds apart, and 2.5 apart while a win is near. Dragons on the
	// first two reels delay the third to 0.3 + 2.5 = 2.8. For firecrackers it takes four symbols,
	// here on the first three reels. An empty list means that no reel waits, as with a single
	// dragon on the last reel.
	const Case CASES[] = {
		{{{dragon, 1, 1}, {1, dragon, 1}, {1, 1, 1}, {1, 1, 1}, {1, 1, 1}}, {0, 0.3f, 2.8f, 5.3f, 7.8f}},
		{{{dragon, 1, 1}, {1, 1, 1}, {1, 1, 1}, {1, 1, dragon}, {1, 1, 1}}, {0, 0.3f, 0.6f, 0.9f, 3.4f}},
		{{{cracker, cracker, 1}, {1, 1, cracker}, {1, cracker, 1}, {1, 1, 1}, {1, 1, 1}}, {0, 0.3f, 0.6f, 3.1f, 5.6f}},
		{{{dragon, 1, 1}, {1, 1, 1}, {dragon, 1, dragon}, {1, 1, 1}, {1, 1, 1}}, {}},
		{{{1, 1, 1}, {1, 1, 1}, {1, 1, 1}, {1, 1, 1}, {dragon, 1, 1}}, {}},
	};
	for(const Case &c : CASES) {
		SlotsModel::Inst().Reset();
		Arrange(SlotsModel::Inst().lastResult).viewReels = c.reels;
		Obj<ZivezaRevodModel> model = New<ZivezaRevodModel>();
		// Works from lastResult, so the reels must be arranged before this.
		model->SetupResultData();

		vector<float> delays = model->GetDelayStopTimeList();
		ASSERT_EQ(delays.size(), c.delays.size());
		for(size_t i = 0; i < delays.size(); ++i)
			EXPECT_NEAR(delays[i], c.delays[i], 0.001f) << i;
	}
}
