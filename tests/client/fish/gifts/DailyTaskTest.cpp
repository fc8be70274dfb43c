/*
 * Tests the boxes on the page of daily tasks and the draw behind one of them, comparing what the
 * tables promise with what the sandbox account receives. SetUp fills in the day's progress, logs
 * in, enters the lobby and then loads the page, in that order. The draw tests open a box, follow
 * the light until the draw window has gone, and check the prize of the cell where it stopped.
 */
#include "client/fish/gifts/DailyTask.h"

#include "client/View.h"
#include "client/fish/gifts/DailyTaskLottery.h"
#include "client/net/NetCenter.h"
#include "client/tables/Tasks.h"
#include "client/ui/windows/Popup.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "sandbox/Sandbox.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/calendar/ServerDay.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

// A player who has done enough for all boxes of the day, on their page in the lobby.
struct DailyTaskTest : testing::Test {
	void SetUp() override
	{
		stage.SkipFrames();
		NetCenter::UseLocalServer(server);

		// The progress is stored together with the day it belongs to, taken from the server's
		// clock.
		Json today{{"day", ServerDay::DayNumber(server->Now())}};
		for(int task = 1; task <= 12; ++task)
			today.Set(to_string(task), 1'000'000);
		server->account.Write(DailyValues::LATEST_DAY, today);

		server->Ask("bind_user", "");
		App::Run(0.5f);
		stage.Enter("lobby");
		page = Asset::LoadPrefab<DailyTask>(Popup::Root(), "ui_activity_daily_task", "daily_task");
		App::Run(1);
	}

	// Boxes count from 1 here but from 0 in page->boxes, so AmountInBox(1) belongs to boxes.At(0).
	static int64_t AmountInBox(int box) { return ActivityDailyTask::FirstAmountIn(*Config::GetDailyQuestReward(box)); }

	// Waits for the end of a draw, and returns the cell that its light has stopped at.
	static int WaitForLight(Ref<DailyTaskLottery> draw)
	{
		int lit = 0;
		// Ends as soon as the window is destroyed, since the reference then turns false, or after
		// 400 steps of 0.05 seconds, which is 20 seconds. The result is the last cell seen lit, or
		// 0 if there was none.
		for(int step = 0; step < 400 && draw; ++step) {
			for(int cell = 1; cell <= 8; ++cell) {
				// A cell counts as lit when its image is almost transparent. Cells run from 1 to
				// 8, their images from 0 to 7.
				if(draw->loopFlash->imgs.At(cell - 1)->color.a < 0.1f)
					lit = cell;
			}
			App::Run(0.05f);
		}
		EXPECT_FALSE(draw);
		return lit;
	}

	// An index into page->boxes, so this is the fifth box.
	static constexpr int DRAW_BOX = 4;
	Stage stage;
	Obj<Sandbox> server = New<Sandbox>();
	Ref<DailyTask> page;
};

TEST_F(DailyTaskTest, ABoxOpensOnce)
{
	const int64_t coins = server->account.Coins();
	// Two presses come before any frame runs, and a third follows after a second. Together they
	// may pay once.
	for(int press = 0; press < 2; ++press)
		page->boxes.At(0)->OnBtnOpen();
	App::Run(1);
	page->boxes.At(0)->OnBtnOpen();
	App::Run(1);
	EXPECT_EQ(server->account.Coins() - coins, AmountInBox(1));
	EXPECT_EQ(ActivityDailyTask::rewardStatue().At(0), ActivityDailyTask::CLAIMED);
}

// Compares the first entry of the draw's table with box 4, which is the one just before the draw
// box.
TEST_F(DailyTaskTest, TheLastGiftIsTheBestOne) { EXPECT_GT(ActivityDailyTask::AmountOf(*Config::GetDailyQuestLucky(1)), AmountInBox(4)); }

TEST_F(DailyTaskTest, TheDrawBeginsByItselfAndPaysThePrizeInTheLight)
{
	Account::Counts before = server->account.ItemCounts();
	page->boxes.At(DRAW_BOX)->OnBtnOpen();
	Ref<DailyTaskLottery> draw = FindAny<DailyTaskLottery>();
	ASSERT_TRUE(draw);

	const int lit = WaitForLight(draw);
	ASSERT_TRUE(lit);
	Obj<Config::DailyQuestLucky> prize = Config::GetDailyQuestLucky(lit);
	ASSERT_EQ(ActivityDailyTask::gifts().Size(), 1);
	EXPECT_EQ(ActivityDailyTask::gifts().At(0)._id, prize->item_id);
	const int64_t promised = ActivityDailyTask::AmountOf(*prize);
	EXPECT_EQ(ActivityDailyTask::gifts().At(0)._count, promised);

	int64_t paid = 0;
	// The sum runs over all items, because the prize need not be coins, and anything paid besides
	// it would push the total above the promise.
	for(const auto &[item, count] : server->account.ItemCounts())
		paid += count - before[item];
	EXPECT_EQ(paid, promised);
	App::Run(45);
	EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins());
}

// A draw that was left open over midnight belongs to a box that is closed by now.
TEST_F(DailyTaskTest, ADrawOfYesterdayCloses)
{
	// Finishing a draw first leaves the box used up. No midnight passes here; the window opened
	// below simply has no draw left to start.
	page->boxes.At(DRAW_BOX)->OnBtnOpen();
	WaitForLight(FindAny<DailyTaskLottery>());
	App::Run(45);

	Ref<DailyTaskLottery> draw = Popup::Show<DailyTaskLottery>("ui_activity_daily_task", "lottery");
	draw->btnGo->Press();
	App::Run(1);
	EXPECT_FALSE(draw);
}
