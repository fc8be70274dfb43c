/*
 * Checks which banner gets the one place that a newcomer's task, the gold pig, the treasure race
 * and the sea beast share. The tests feed server messages to the client, let game time run, then
 * read the banner's name and whether the arrow to another one is active. Most begin with a running
 * task that is shown alone, and one begins with a finished task whose reward is still unclaimed.
 */
#include "client/fish/tasks/TaskBanners.h"

#include "TaskFixture.h"
#include "client/fish/seabeast/BigMonsterView.h"
#include "client/fish/tasks/TreasureTaskPanel.h"

using namespace std;
using namespace Rivu;

struct TaskBannersTest : TaskFixture {
	void BeginFirstTask()
	{
		// One shot of the twenty leaves the task unfinished, so no reward waits and other banners
		// may still push in.
		Count(NewcomerTasks::SHOOT, 1);
		App::Run(ANNOUNCEMENT_SECONDS);
		ASSERT_EQ(Banner(), "newbie_task_title");
		ASSERT_FALSE(HasChoice());
	}
};

TEST_F(TaskBannersTest, ANewPigGoesFirstAndTheArrowChangesTheBanner)
{
	BeginFirstTask();
	ReceiveMessage("game_gold_pig_start");
	EXPECT_EQ(Banner(), "pig_title");
	EXPECT_TRUE(HasChoice());

	// Two banners take turns, so the second press leads back to the pig.
	for(const char *next : {"newbie_task_title", "pig_title"}) {
		FindAny<GameTaskController>()->OnBtnRight();
		App::Run(1);
		EXPECT_EQ(Banner(), next);
	}
}

TEST_F(TaskBannersTest, APigIgnoresATapMeantForTheTask)
{
	BeginFirstTask();
	ASSERT_TRUE(server->SendMessageFile("game_gold_pig_start"));
	App::Run(0.1f);
	Ref<Button> pig = FindAny<GameTaskController>()->baseObj->FindFirst<Button>();
	EXPECT_FALSE(pig->IsInteractable());
	// The button is still locked 0.1 seconds after the message, and must accept taps by 0.6
	// seconds.
	App::Run(0.5f);
	EXPECT_TRUE(pig->IsInteractable());
}

TEST_F(TaskBannersTest, StayBehindWhenThePlayerChangesTheTable)
{
	BeginFirstTask();
	ReceiveMessage("game_gold_pig_start");
	Sit();
	App::Run(ANNOUNCEMENT_SECONDS);
	EXPECT_EQ(Banner(), "") << "the pig is not here, and a quiet table has no tasks";
}

TEST_F(TaskBannersTest, MakeWayForTheSeaBeast)
{
	constexpr float BEASTS_BANNER_HEIGHT = 70;
	BeginFirstTask();
	ReceiveMessage("game_gold_pig_start");
	ReceiveMessage("game_big_nian_ready");
	EXPECT_EQ(Banner(), "newbie_task_title") << "the pig makes way, a newcomer's task does not";
	EXPECT_FALSE(HasChoice());
	App::Run(0.1f);
	EXPECT_LT(FindAny<BigMonsterTitle>()->node->localPos.y, -BEASTS_BANNER_HEIGHT) << "the beast's banner hangs below the task";
	ReceiveMessage("game_big_nian_end");
	EXPECT_TRUE(HasChoice());
}

TEST_F(TaskBannersTest, StayWhileARewardWaits)
{
	FinishFirstTask();
	ReceiveMessage("game_gold_pig_start");
	EXPECT_EQ(Banner(), "newbie_task_title") << "it is not pushed away under the finger";

	ReceiveMessage("cmptt_task_start");
	App::Run(0.1f);
	EXPECT_EQ(Banner(), "newbie_task_title");
	EXPECT_FALSE(HasChoice());

	Destroy(FindAny<TreasureTaskPanel>()->node);
	App::Run(0.5f);
	EXPECT_EQ(Banner(), "newbie_task_title");

	// The pig ends while it is still held back, so it must not turn up as a choice later.
	ReceiveMessage("game_gold_pig_end");
	EXPECT_EQ(Banner(), "newbie_task_title");
	EXPECT_FALSE(HasChoice());

	FindAny<NewbieTaskTitle>()->OnBtnGetReward();
	App::Run(NEXT_TASK_SECONDS);
	EXPECT_EQ(Banner(), "newbie_task_title") << "the next one comes, though this one was away for a while";
}
