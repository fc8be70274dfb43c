/*
 * Plays the pearl task and its bankrupt offer against recorded requests and sample messages.
 * ReceiveMessage takes a message from the Sandbox by its name and delivers it as if the server had
 * sent it, which fills the static PearlGiftData. The tests then change single fields of that data
 * and trigger the events by which open windows and docks learn of it. Most steps need the task
 * info to be delivered first.
 */
#include "client/View.h"
#include "client/core/EventCenter.h"
#include "client/fish/table/Game.h"
#include "client/models/Benefit.h"
#include "client/models/PearlGiftData.h"
#include "client/net/NetCenter.h"
#include "client/pearls/PearlGift.h"
#include "client/player/Me.h"
#include "client/rewards/GameReward.h"
#include "client/ui/windows/Popup.h"
#include "engine/core/Clock.h"
#include "sandbox/Sandbox.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/RequestRecorder.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

struct Pearls : testing::Test {
	void SetUp() override
	{
		// The server must be in place before the lobby is entered, so that requests sent on
		// entering are recorded too.
		stage.SkipFrames();
		NetCenter::UseLocalServer(server);
		stage.Enter("lobby");
		App::Run(0.5f);
	}

	void ReceiveMessage(const char *name) { NetCenter::Deliver(texts->BookMessage(name)); }

	Stage stage;
	Obj<RequestRecorder> server = New<RequestRecorder>();
	Obj<Sandbox> texts = New<Sandbox>();
};

TEST_F(Pearls, AFullShellIsAskedForOnceAndARefusalEndsNothing)
{
	ReceiveMessage("game_notify_peal_task_info");
	PearlGift::Claim();
	EXPECT_EQ(ranges::count(server->requests, "game_peal_present_reward"), 0) << "it is not full";

	// Ten pearls fill the shell of the sample task.
	Arrange(PearlGiftData::msgPearlGiftTaskInfo)->taskInfo.current_peal_count = 10;
	PearlGift::Claim();
	// The first claim is still unanswered, so the second must not send another request.
	PearlGift::Claim();
	EXPECT_EQ(ranges::count(server->requests, "game_peal_present_reward"), 1);

	// Code 1 is a refusal. The task must go on and the gift stay due, or the player couldn't claim
	// again.
	NetCenter::Deliver({{"cmd", "game"}, {"result", {{"action", "peal_present_reward"}, {"code", 1}}}});
	EXPECT_TRUE(PearlGiftData::IsRunning());
	EXPECT_TRUE(PearlGiftData::IsGiftDue());

	// After the refusal a claim is possible again, and the good answer brings in the next task,
	// "2", whose shell isn't full yet.
	PearlGift::Claim();
	ReceiveMessage("game_peal_present_reward");
	EXPECT_EQ(PearlGiftData::msgPearlGiftTaskInfo()->taskInfo.task_id, "2");
	EXPECT_FALSE(PearlGiftData::IsGiftDue());
}

TEST_F(Pearls, TheShellFillsBeforeThePlayersEyes)
{
	ReceiveMessage("game_notify_peal_task_info");
	Ref<Node> window = Popup::Show("slots_pearl", "slots_activity_pearlgift_game");
	App::Run(0.5f);
	EXPECT_FALSE(window->Find("anchor/btnGet")->IsActive());
	Arrange(PearlGiftData::msgPearlGiftTaskInfo)->taskInfo.current_peal_count = 10;
	// The count was written straight into the stored message, so the open window is told by hand
	// to look again.
	EventCenter::Trigger("ZHENZHU_UPDATE_TASK");
	EXPECT_TRUE(window->Find("anchor/btnGet")->IsActive());
}

TEST_F(Pearls, TheTreasureIsOfferedOnceAndNotToWhoHasBoughtIt)
{
	Ref<Node> docks = Asset::LoadPrefab(stage.Show("  /docks: {}\n")->Find("docks"), "ui_dock", "dock_game");
	ASSERT_TRUE(docks);
	Arrange(Game::seatId) = 1;
	App::Run(0.5f);

	// Plays one bankruptcy at the own seat, from the event over the server's answer to the window,
	// and tells whether the offer opened.
	auto goBankrupt = [this] {
		EventCenter::Trigger("bankrupt", {Game::seatId()});
		ReceiveMessage("game_peal_present_discount_gift_info");
		App::Run(5);
		const bool isOpen = Popup::IsOpen("activity_pearlgift_bankrupt");
		// Closes what is open, so that the next round can't mistake an old window for a new one.
		// DestroyNow takes the child out at once, which this loop needs to end.
		while(Popup::Root()->ChildCount())
			DestroyNow(Popup::Root()->Child(0));
		return isOpen;
	};

	Arrange(Me::gold) = 0;
	Benefit::MarkOutOfCoins();
	EXPECT_FALSE(goBankrupt()) << "there are no pearls";
	ReceiveMessage("game_notify_peal_task_info");
	// One conch too few: 59 brings no offer, 60 does.
	Arrange(Me::conch) = 59;
	EXPECT_FALSE(goBankrupt()) << "there were no coins for it";

	Arrange(PearlGiftData::isOpenBankruptGift) = false;
	Arrange(Me::conch) = 60;
	EXPECT_TRUE(goBankrupt());
	// The flag is cleared again, yet no second offer comes: the limit of one a day doesn't hang on
	// this flag.
	Arrange(PearlGiftData::isOpenBankruptGift) = false;
	EXPECT_FALSE(goBankrupt()) << "one offer a day";

	Arrange(PearlGiftData::isOpenBankruptGift) = false;
	Json bought = texts->BookMessage("game_peal_present_discount_gift_info");
	NetCenter::Deliver(bought);
	EventCenter::Trigger("bankrupt", {Game::seatId()});
	Arrange(PearlGiftData::msgPearBankruptGift).giftList[0].buy_count = 1;
	EventCenter::Trigger("ZHENZHU_BANKRUPT_GIFTINFO");
	App::Run(1);
	EXPECT_FALSE(Popup::IsOpen("activity_pearlgift_bankrupt"));
}

TEST_F(Pearls, ATaskThatBeginsRightAfterTheLastOneStays)
{
	constexpr int64_t TASK_MILLIS = 3'600'000;
	ReceiveMessage("game_notify_peal_task_info");
	Asset::LoadPrefab(stage.Show("  /button: {}\n")->Find("button"), "ui_lobby", "btnPearlGift");
	// The task lasts an hour at most, so moving the clock by 3,600,000 ms ends it while the lobby
	// button is on the stage.
	Clock::Freeze(Clock::UnixMillis() + TASK_MILLIS);
	App::Run(3);
	ASSERT_FALSE(PearlGiftData::IsRunning());
	ReceiveMessage("game_notify_peal_task_info");
	// Leaves time for late work of the ended task, which must not remove the new one.
	App::Run(6);
	EXPECT_TRUE(PearlGiftData::IsRunning());
}
