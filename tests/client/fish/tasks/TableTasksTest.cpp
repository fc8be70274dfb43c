/*
 * Checks who may stand in the one place for task banners at the table: a newcomer task, the golden
 * pig, the Sea Beast or a treasure task. Count reports deeds to the server and ReceiveMessage
 * plays its messages, while Banner and HasChoice read what the player sees. Banners are announced
 * and closed with a delay, so most checks need App::Run before them. Where a check follows a
 * message directly, the change is expected at once.
 */
#include "client/core/CannonLevel.h"
#include "client/core/FishKind.h"
#include "client/core/ItemId.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/lottery/GameUILottery.h"
#include "client/fish/lottery/Lottery.h"
#include "client/fish/seabeast/BigMonsterView.h"
#include "client/fish/table/TableEvents.h"
#include "client/fish/table/TableSender.h"
#include "client/fish/tasks/NewbieTaskTitle.h"
#include "client/fish/tasks/TaskBanners.h"
#include "client/fish/tasks/TreasureTaskPanel.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "sandbox/NetworkFaults.h"
#include "sandbox/table/NewcomerTasks.h"
#include "sandbox/table/TableLottery.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;

struct TableTasks : TableFixture {
	// Reports one deed at a time, as CountGoal takes no number. With times 0 it does nothing,
	// which the tasks with a single deed rely on.
	void Count(NewcomerTasks::Goal goal, int times)
	{
		for(int i = 0; i < times; ++i)
			server->Feature<NewcomerTasks>().CountGoal(goal);
	}

	// Gives the name of the banner in the place, or an empty text if there is none. Each call also
	// checks that no two banners stand there together.
	static Text Banner()
	{
		Ref<Node> place = FindAny<GameTaskController>()->baseObj;
		EXPECT_LE(place->ChildCount(), 1);
		return place->ChildCount() ? place->Child(0)->name : "";
	}

	// Tells whether the player is offered the button that switches between banners, which takes
	// more than one to choose from.
	static bool HasChoice() { return FindAny<GameTaskController>()->btnRight->node->IsActive(); }

	// Loses every answer for the given time. The faults don't end by themselves, so they are
	// switched off again before it returns.
	static void LoseAnswers(float seconds)
	{
		NetworkFaults::LoseOneIn(1);
		App::Run(seconds);
		NetworkFaults::LoseOneIn(0);
	}
};

TEST_F(TableTasks, OfNewPlayersCountOneAfterTheOtherAndPayOnce)
{
	// The account isn't empty at the start, so the rewards are measured against these three
	// counts.
	int64_t coins = server->account.Coins();
	int64_t diamonds = server->account.Count(Account::DIAMONDS);
	int64_t locks = server->account.Count(Account::LOCK);
	server->account.Write(Saved::BEST_CANNON, CannonLevel::FIRST);

	struct Task {
		NewcomerTasks::Goal goal;
		int times;
		// The cannon to reach, for a task that asks for one.
		optional<int> cannon = {};
	};
	// Listed in the order in which the server gives them. Each round plays the task that is
	// current, so another order would count for the wrong one.
	constexpr Task TASKS[] = {
		{NewcomerTasks::SHOOT, 20},
		{NewcomerTasks::CATCH, 10},
		{NewcomerTasks::CANNON, 50, CannonLevel::X50},
		{NewcomerTasks::LOCK, 1},
		{NewcomerTasks::FREEZE, 1},
		{NewcomerTasks::CATCH_GOLDEN, 1},
		{NewcomerTasks::CANNON, 100, CannonLevel::X100},
		{NewcomerTasks::CATCH_BOMB_CRAB, 1},
		{NewcomerTasks::CANNON, 300, CannonLevel::X300},
	};

	for(auto [goal, times, cannon] : TASKS) {
		SCOPED_TRACE(to_string(cannon.value_or(goal)));
		// Leaves the last deed open, such as 19 of 20 shots, so that the banner is announced with
		// an unfinished task.
		if(!cannon)
			Count(goal, times - 1);
		App::Run(5);

		Ref<NewbieTaskTitle> title = FindAny<NewbieTaskTitle>();
		ASSERT_TRUE(title);
		// A tap too early must neither pay nor fill the count.
		title->OnBtnGetReward();
		EXPECT_NE(title->jinduShuoming->text, to_string(times) + "/" + to_string(times));

		// The cannon is saved before the count, which then finds the goal reached.
		if(cannon)
			server->account.Write(Saved::BEST_CANNON, *cannon);
		Count(goal, 1);
		App::Run(1);
		EXPECT_EQ(title->jinduShuoming->text, to_string(times) + "/" + to_string(times));
		EXPECT_TRUE(title->tipsNode->IsActive());
		EventCenter::Trigger("EVT_NEWBIE_TASK_SYNC");
		EXPECT_FALSE(title->staticCompleteImg->IsActive()) << "the seal comes down once";

		title->OnBtnGetReward();
		// A second tap while the banner closes. If it paid again, the totals after the loop would
		// be too high.
		title->OnBtnGetReward();
		App::Run(4);
		EXPECT_FALSE(title);
	}

	App::Run(12);
	EXPECT_EQ(Banner(), "");
	// What all nine tasks pay together, each of them once.
	EXPECT_EQ(server->account.Coins() - coins, 65000);
	EXPECT_EQ(server->account.Count(Account::DIAMONDS) - diamonds, 180);
	EXPECT_EQ(server->account.Count(Account::LOCK) - locks, 3);
	EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins()) << "what the player sees";
	EXPECT_EQ(HandlerPlayerProperty::diamond(), server->account.Count(Account::DIAMONDS));
	EXPECT_EQ(HandlerPlayerProperty::GetItemCount(ItemId::LOCK), server->account.Count(Account::LOCK));
}

TEST_F(TableTasks, OfNewPlayersCountWhatIsDoneBeforeTheyAreTold)
{
	constexpr int LOCK_TASK = 3;
	// Counted from 0, so 3 is the fourth task. Progress is saved apart from it and has to be reset
	// too.
	server->account.Write(NewcomerTasks::TASK_INDEX, LOCK_TASK);
	server->account.Write(NewcomerTasks::PROGRESS, 0);
	Count(NewcomerTasks::LOCK, 1);

	for(NewcomerTasks::Goal next : {NewcomerTasks::FREEZE, NewcomerTasks::CATCH_GOLDEN}) {
		App::Run(12);
		ASSERT_TRUE(FindAny<NewbieTaskTitle>());
		FindAny<NewbieTaskTitle>()->OnBtnGetReward();
		App::Run(0.5f);
		// The claim was half a second ago and the banner of this task isn't up yet. The deed has
		// to count all the same.
		Count(next, 1);
	}

	App::Run(12);
	ASSERT_TRUE(FindAny<NewbieTaskTitle>());
	EXPECT_EQ(FindAny<NewbieTaskTitle>()->jinduShuoming->text, "1/1");
}

// When the Sea Beast leaves, the banner changes to the pig and back within a frame. The next quest has to come all the same.
TEST_F(TableTasks, OfNewPlayersGoOnAfterTheirBannerWasChangedTwiceAtOnce)
{
	// Finishes the current task, waits for its banner and claims. The next one is not announced
	// yet when it returns.
	auto collect = [&](NewcomerTasks::Goal goal, int times) {
		Count(goal, times);
		App::Run(5);
		ASSERT_TRUE(FindAny<NewbieTaskTitle>());
		FindAny<NewbieTaskTitle>()->OnBtnGetReward();
		App::Run(0.5f);
	};

	collect(NewcomerTasks::SHOOT, 20);
	App::Run(1);

	ReceiveMessage("game_gold_pig_start");
	App::Run(8);
	ASSERT_EQ(Banner(), "newbie_task_title");

	ReceiveMessage("game_big_nian_end");
	// The task after the catches asks for a better cannon. With the first one it stays open, so
	// its banner can be expected at the end.
	server->account.Write(Saved::BEST_CANNON, CannonLevel::FIRST);
	collect(NewcomerTasks::CATCH, 10);
	ReceiveMessage("game_big_nian_ready");
	App::Run(10);
	ReceiveMessage("game_gold_pig_end");
	App::Run(1);
	EXPECT_EQ(Banner(), "newbie_task_title");
}

TEST_F(TableTasks, OfNewPlayersAskForNoSkillThatTheyHaveUsed)
{
	constexpr int CANNON_TASK = 2;
	server->account.Write(Saved::BEST_CANNON, CannonLevel::X50);
	server->account.Write(NewcomerTasks::TASK_INDEX, CANNON_TASK);
	server->account.Write(NewcomerTasks::PROGRESS, 0);
	Count(NewcomerTasks::FREEZE, 1);

	NewcomerTasks &tasks = server->Feature<NewcomerTasks>();
	// An answer with a size means that something was paid. The cannon is owned already, so the
	// first claim succeeds at once.
	EXPECT_TRUE(tasks.ClaimReward().Size());
	EXPECT_FALSE(tasks.ClaimReward().Size()) << "the lock is new to him";
	Count(NewcomerTasks::LOCK, 1);
	EXPECT_TRUE(tasks.ClaimReward().Size());
	// The freeze was used before its task came up and is still remembered, so it pays without
	// another deed.
	EXPECT_TRUE(tasks.ClaimReward().Size()) << "the freeze is not";
}

TEST_F(TableTasks, TheFishThatANewPlayerIsAskedForIsHisAfterAWhile)
{
	constexpr int GOLDEN_TASK = 5;
	constexpr int GOLDEN = 1204;
	constexpr int PATIENCE = 60;
	server->account.Write(NewcomerTasks::TASK_INDEX, GOLDEN_TASK);
	server->account.Write(NewcomerTasks::PROGRESS, 0);
	NewcomerTasks &tasks = server->Feature<NewcomerTasks>();
	// Counts the hit before asking, so the answer includes it.
	auto isCaughtBy = [&](int hitKind) {
		tasks.CountHit(hitKind);
		return tasks.HasToCatch(hitKind);
	};
	int hits = 1;
	// A round is added only if the bomb crab gets away, as no task asks for it here. The bound of
	// 120 ends the loop if the golden fish is never caught, and the check below then fails.
	while(hits < 2 * PATIENCE && !isCaughtBy(GOLDEN))
		hits += !isCaughtBy(FishKind::BOMB_CRAB);
	EXPECT_LE(hits, PATIENCE);
}

// While the answer to "Collect" is on its way, a pig arrives and the server announces the next task.
TEST_F(TableTasks, PaidLateLeaveTheNextOneInItsPlace)
{
	Count(NewcomerTasks::SHOOT, 20);
	App::Run(5);
	ASSERT_EQ(Banner(), "newbie_task_title");

	// Claimed past the button, so the client learns of it only from the reward message further
	// down, when the pig is already there.
	server->Feature<NewcomerTasks>().ClaimReward();
	App::Run(2);
	ReceiveMessage("game_gold_pig_start");
	App::Run(1);
	ReceiveMessage("game_new_user_task_reward");
	App::Run(8);

	EXPECT_EQ(Banner(), "newbie_task_title");
	// The second task, untouched. The late answer is for the first and must not take this banner
	// away.
	EXPECT_EQ(FindAny<NewbieTaskTitle>()->jinduShuoming->text, "0/10");
	EXPECT_TRUE(HasChoice());
}

TEST_F(TableTasks, ShareOnePlaceAndTakeTurnsThere)
{
	Count(NewcomerTasks::SHOOT, 1);
	App::Run(5);
	EXPECT_EQ(Banner(), "newbie_task_title");
	EXPECT_FALSE(HasChoice());

	ASSERT_TRUE(server->SendMessageFile("game_gold_pig_start"));
	App::Run(0.1f);
	EXPECT_EQ(Banner(), "pig_title") << "what is new goes first";

	Ref<Button> pig = FindAny<GameTaskController>()->baseObj->FindFirst<Button>();
	// For a moment after the change the new banner takes no taps: it is locked after 0.1 seconds
	// and open after 0.6.
	EXPECT_FALSE(pig->IsInteractable()) << "a tap was meant for the quest";
	App::Run(0.5f);
	EXPECT_TRUE(pig->IsInteractable());
	EXPECT_TRUE(HasChoice());

	// The button goes round: from the pig to the task and then back to the pig.
	for(const char *next : {"newbie_task_title", "pig_title"}) {
		FindAny<GameTaskController>()->OnBtnRight();
		App::Run(1);
		EXPECT_EQ(Banner(), next);
	}

	Sit();
	App::Run(5);
	EXPECT_EQ(Banner(), "") << "at another table he is not about, and a quiet one has no tasks";
}

TEST_F(TableTasks, MakeWayForTheSeaBeast)
{
	Count(NewcomerTasks::SHOOT, 1);
	App::Run(5);
	ReceiveMessage("game_gold_pig_start");
	// Both messages come without a frame between them, so the pig has to give way before it was
	// ever drawn.
	ReceiveMessage("game_big_nian_ready");
	EXPECT_EQ(Banner(), "newbie_task_title") << "the pig makes way, a beginner's quest does not";
	EXPECT_FALSE(HasChoice());
	App::Run(0.1f);
	EXPECT_LT(FindAny<BigMonsterTitle>()->node->localPos.y, -70) << "below it";
	ReceiveMessage("game_big_nian_end");
	// The pig was only set aside. It is offered again as soon as the beast has left.
	EXPECT_TRUE(HasChoice());
}

TEST_F(TableTasks, StayWhileARewardWaits)
{
	// Twenty shots finish the first task, so its reward waits on the banner and holds the place.
	Count(NewcomerTasks::SHOOT, 20);
	App::Run(5);
	ReceiveMessage("game_gold_pig_start");
	EXPECT_EQ(Banner(), "newbie_task_title") << "it is not pushed away under the finger";

	ReceiveMessage("cmptt_task_start");
	App::Run(0.1f);
	EXPECT_EQ(Banner(), "newbie_task_title");
	EXPECT_FALSE(HasChoice());

	// Takes the treasure panel away without a message from the server. The waiting reward has to
	// be in the place afterwards.
	Destroy(FindAny<TreasureTaskPanel>()->node);
	App::Run(0.5f);
	EXPECT_EQ(Banner(), "newbie_task_title");

	ReceiveMessage("game_gold_pig_end");
	EXPECT_EQ(Banner(), "newbie_task_title");
	EXPECT_FALSE(HasChoice());

	FindAny<NewbieTaskTitle>()->OnBtnGetReward();
	// Long enough for this banner to close and the next task to be announced.
	App::Run(12);
	EXPECT_EQ(Banner(), "newbie_task_title") << "the next one comes, though this one was away for a while";
}

TEST_F(TableTasks, OfNewPlayersArePaidBehindThePig)
{
	Count(NewcomerTasks::SHOOT, 20);
	App::Run(5);
	// The pig comes right after the tap, before the answer. The reward is then settled while the
	// pig has the place.
	FindAny<NewbieTaskTitle>()->OnBtnGetReward();
	ReceiveMessage("game_gold_pig_start");
	App::Run(12);
	EXPECT_TRUE(HasChoice());
	// No time passes after this, so the banner of the next task must have been ready behind the
	// pig.
	ReceiveMessage("game_gold_pig_end");
	EXPECT_EQ(Banner(), "newbie_task_title");
}

// In both, the server has done what was asked, but its answer is lost.
TEST_F(TableTasks, OfferNoDrawThatIsGoneWhenItsAnswerWasLost)
{
	// Server and client are given the same five fish, so that both agree on a draw before the
	// answer gets lost.
	server->account.Write(TableLottery::FISH_COUNT, 5);
	Arrange(Lottery::lotteryFishNum) = 5;
	EventCenter::Trigger("evt_lottery_fish");
	NetSender::LotteryTask();
	LoseAnswers(0.2f);
	// Leaves the client time to learn that the draw is used up. It has to drop its own count to 0
	// and hide the text.
	App::Run(28);
	EXPECT_EQ(Lottery::lotteryFishNum, 0);
	EXPECT_FALSE(FindAny<GameUILottery>()->textLottery->node->IsActive());
}

TEST_F(TableTasks, OfNewPlayersGoOnWhenAnAnswerWasLost)
{
	server->account.Write(Saved::BEST_CANNON, CannonLevel::FIRST);
	// One shot is held back so that the banner is announced first and then sees the task finished.
	Count(NewcomerTasks::SHOOT, 19);
	App::Run(5);
	Count(NewcomerTasks::SHOOT, 1);
	App::Run(1);

	Ref<NewbieTaskTitle> title = FindAny<NewbieTaskTitle>();
	ASSERT_TRUE(title);
	title->OnBtnGetReward();
	LoseAnswers(3);

	// The server has paid already, so this tap has nothing left to collect. It must not leave the
	// banner stuck.
	title->OnBtnGetReward();
	App::Run(17);
	// Looked up again, since the banner from before may have been replaced in the meantime.
	title = FindAny<NewbieTaskTitle>();
	ASSERT_TRUE(title);
	title->OnBtnGetReward();
	App::Run(5);
	EXPECT_EQ(FindAny<NewbieTaskTitle>()->jinduShuoming->text, "0/10") << "the next task";
}
