/*
 * Checks the daily tasks beside the reels, from the texts and pictures the server sends to the
 * moment the bar celebrates. Progress messages go through NetCenter into SlotsDailyDashModel,
 * which keeps what was finished and puts an action for the bar into the queue of SlotsActionMgr.
 * TakeFinished empties that store again. Model and queue are shared by all tests, so each begins
 * or ends by clearing what it uses.
 */
#include "client/slots/tasks/SlotsDailyDashModel.h"
#include "tests/stage/Arrange.h"

#include "client/View.h"
#include "client/models/SlotsLevelModel.h"
#include "client/net/NetCenter.h"
#include "client/platform/Utils.h"
#include "client/slots/bar/SlotsGameUIBottomSpin.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/tables/Config.h"
#include "sandbox/shared/Levels.h"
#include "tests/stage/SlotsPlayer.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;
using NS_SLOTS::SlotsDailyDashModel;

TEST(DailyDash, TellsItsTasksInThePlayersLanguage)
{
	Config::Init();
	// Numbers get separators on the way, as in 5,000,000. The text with a space in front fits no
	// pattern and comes back as it was sent.
	const pair<const char *, const char *> texts[] = {
		{"下注5000000金币", "Bet 5,000,000 coins"},
		{"下注10次", "Bet 10 times"},
		{"赢1000金币以上", "Win 1,000 coins"},
		{"", ""},
		{" 赢3次", " 赢3次"},
	};

	for(const auto &[sent, shown] : texts)
		EXPECT_EQ(SlotsDailyDashModel::TransTaskDesc(sent), shown);
	// Only the number is checked here, so the wording of these longer tasks may change freely.
	EXPECT_NE(SlotsDailyDashModel::TransTaskDesc("特殊游戏赢20000金币3次").find("20,000"), Text::npos);
	EXPECT_NE(SlotsDailyDashModel::TransTaskDesc("用大于50000的押注旋转20次").find("50,000"), Text::npos);
}

// The bar in the machine's corner, which moves after the spin when it is its turn.
struct DashBar : testing::Test {
	DashBar()
	{
		// Actions left from another test would spoil the counts. The tasks are emptied for the
		// same reason, and without task_system_open the bar would count as closed.
		queue.clearActions();
		isOpen = 1;
		Arrange(SlotsDailyDashModel::daily) = Arrange(SlotsDailyDashModel::super) = {};
	}

	~DashBar() override { queue.clearActions(); }

	// The target is always 10, so a process of 10 finishes the task, and anything less is mere
	// progress.
	static void DeliverProgress(int process, int is_end)
	{
		NetCenter::Deliver({{"cmd", "hall"},
			{"result",
				{{"action", "daily_task_system_update"}, {"info", {{"task_target", 10}, {"task_process", process}, {"is_end", is_end}}}}}});
	}

	NS_SLOTS::SlotsActionMgr &queue = NS_SLOTS::SlotsActionMgr::Inst();
	int &isOpen = Arrange(NS_SLOTS::SlotsLevelModel::Inst().standing).task_system_open;
};

TEST_F(DashBar, CelebratesATaskBeforeItShowsTheNextOne)
{
	DeliverProgress(10, 0);
	EXPECT_EQ(queue.CurrentAction(), "evt_daily_task_update_anim_start");
	EXPECT_TRUE(SlotsDailyDashModel::IsPlayCompleteAnim());

	// This already belongs to the next task. It must not wipe out the celebration that is still
	// owed for the one before.
	DeliverProgress(3, 0);
	EXPECT_TRUE(SlotsDailyDashModel::IsPlayCompleteAnim()) << "free games go on with the next one before it was celebrated";

	SlotsDailyDashModel::TakeFinished(NS_SLOTS::DashTasks::DAILY);
	DeliverProgress(4, 0);
	EXPECT_TRUE(SlotsDailyDashModel::IsRefreshProgress());
	EXPECT_FALSE(SlotsDailyDashModel::IsPlayCompleteAnim());
	// All three messages share one action; a turn for each of them would hold up the reels.
	EXPECT_EQ(queue.ActionCount(), 1);
}

TEST_F(DashBar, HasNoTurnAfterTheLastTask)
{
	// Without a super task, the daily ones alone decide whether the bar gets a turn.
	Arrange(SlotsDailyDashModel::super).current.reset();
	DeliverProgress(10, 1);
	EXPECT_EQ(queue.ActionCount(), 1) << "the last one is celebrated, too";

	queue.clearActions();
	// Leaving the machine ends what was still to be celebrated, and as no task follows, asking
	// again must add nothing.
	SlotsDailyDashModel::OnExitFromSlotsGameScene();
	SlotsDailyDashModel::AddCompleteAnimToSlotsActions();
	EXPECT_EQ(queue.ActionCount(), 0) << "none is left";
}

// Free games may finish a task and advance the next one before the bar updates.
TEST(DailyDash, TellsTogetherWhatFreeGamesHaveFinished)
{
	Config::Init();
	Arrange(SlotsDailyDashModel::daily) = {};

	auto deliver = [](const char *action, Json result) {
		result.Set("action", action);
		NetCenter::Deliver({{"cmd", "hall"}, {"result", result}});
	};
	// The reward comes before the update that completes its task, and the model has to bring the
	// two together.
	auto finish = [&](int index, int coins) {
		deliver("daily_task_system_reward", {{"task_rewards", Json::Array({Json{{"name", "user:chip"}, {"count", coins}}})}});
		deliver("daily_task_system_update", {{"info", {{"task_target", 3}, {"task_process", 3}, {"task_value", 10}, {"index", index}}}});
	};

	finish(1, 10'000);
	EXPECT_EQ(SlotsDailyDashModel::daily().finished.DoneText(NS_SLOTS::DashTasks::DAILY), "Task 1 done!");
	// From the second task on, the text gives the number of tasks instead of the index. Coins and
	// points add up: 10,000 and 20,000 make 30,000, and twice 10 points make 20.
	finish(2, 20'000);
	EXPECT_EQ(SlotsDailyDashModel::daily().finished.DoneText(NS_SLOTS::DashTasks::DAILY), "2 tasks done!");
	EXPECT_EQ(CoinsOf(SlotsDailyDashModel::daily().finished.rewards), 30'000);
	EXPECT_EQ(SlotsDailyDashModel::daily().finished.points, 20);

	SlotsDailyDashModel::TakeFinished(NS_SLOTS::DashTasks::DAILY);
	finish(3, 5000);
	EXPECT_EQ(CoinsOf(SlotsDailyDashModel::daily().finished.rewards), 5000) << "the others were told";

	// This test has no fixture that would empty the shared queue after it.
	NS_SLOTS::SlotsActionMgr::Inst().clearActions();
}

TEST(DailyDash, IsThereWithItsLevelAlsoWhenTheReelsTurnByThemselves)
{
	SlotsPlayer player("Christmas", SlotsServer::BY_CHANCE);
	Arrange(NS_SLOTS::SlotsLevelModel::Inst().standing).user_level = 9;
	// Closed before the player enters, so that the machine is built without the bar.
	Arrange(NS_SLOTS::SlotsLevelModel::Inst().standing).task_system_open = 0;
	player.Enter();
	// One more stake lifts the player to DASH_LEVEL, so the level is reached early in the
	// automatic spins.
	player.sandbox->account.Write(Saved::LEVEL_PROGRESS, {.level = Levels::DASH_LEVEL - 1, .stakesLeft = 1});
	EXPECT_FALSE(FindByName("Go_dialyDashInGame")->IsLive());

	FindByName("spin")->Get<NS_SLOTS::SlotsGameUIBottomSpin>()->OnBtnAuto(25);
	App::Run(20);
	// Still spinning by itself: the bar has to appear between two spins and not only when the
	// series is over.
	EXPECT_TRUE(NS_SLOTS::SlotsModel::Inst().IsAutoSpin());
	EXPECT_TRUE(FindByName("Go_dialyDashInGame")->IsLive());
}

// Servers choose pictures, not files.
TEST(DailyDash, TakesPicturesOutOfAtlasesOnly)
{
	Stage stage;
	auto icon = [](const char *sent) {
		NS_SLOTS::SlotsDailyDashPassReward reward;
		reward.reward_icon = sent;
		return reward.Icon();
	};
	EXPECT_NE(icon("atlas_icon|icon_gold5"), "");
	// An icon is an atlas and a picture with a bar between them. Without the bar or the picture
	// there is none, nor when the first part does not begin with "atlas_", nor when either part
	// holds a path.
	for(const char *bad : {"", "atlas_icon", "atlas_icon|", "config|ct_fish", "atlas_icon|../config/ct_fish", "atlas_/x|gold"})
		EXPECT_EQ(icon(bad), "") << bad;
}
