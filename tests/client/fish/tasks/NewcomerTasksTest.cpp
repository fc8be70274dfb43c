/*
 * Leads a new player through the tasks and compares what the server counts and pays with what the
 * banner shows. The current task and its progress are saved in the account, so a case can write
 * them to begin in the middle. From there Count reports deeds, a claim pays and moves on to the
 * next task, and some seconds pass before that one is announced. The later cases disturb this
 * chain with a pig, the Sea Beast or a lost answer.
 */
#include "sandbox/table/NewcomerTasks.h"

#include "TaskFixture.h"
#include "client/core/CannonLevel.h"
#include "client/core/FishKind.h"
#include "client/core/ItemId.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "sandbox/NetworkFaults.h"

using namespace std;
using namespace Rivu;

struct NewcomerTasksTest : TaskFixture {
	// Counted from 0 on.
	enum TaskIndex { CANNON_TASK = 2, LOCK_TASK = 3, GOLDEN_TASK = 5 };

	// Puts the account at the given task with nothing done. Progress is reset as well, because it
	// is saved apart from the index.
	void BeginTask(TaskIndex index)
	{
		server->account.Write(Saved::NEWCOMER_TASK_INDEX, int(index));
		server->account.Write(Saved::NEWCOMER_TASK_PROGRESS, 0);
	}

	// The progress on the banner: "3/10".
	static Text Progress()
	{
		Ref<NewbieTaskTitle> banner = FindAny<NewbieTaskTitle>();
		// Without a banner the text is empty, so a comparison fails instead of reaching through an
		// empty Ref.
		return banner ? banner->jinduShuoming->text : "";
	}

	// Taps the button on the banner and leaves half a second for the answer. The next task is not
	// announced yet when this returns, which some cases make use of.
	static void ClaimReward()
	{
		ASSERT_TRUE(FindAny<NewbieTaskTitle>());
		FindAny<NewbieTaskTitle>()->OnBtnGetReward();
		App::Run(0.5f);
	}

	struct Task {
		NewcomerTasks::Goal goal;
		// How many deeds the task asks for. For a cannon task it is the number that the banner
		// counts to, such as 50.
		int times;
		// The cannon to reach, for a task that asks for one.
		optional<int> cannon = {};
	};

	// Plays the current task from its announcement to the closing of its banner, with one claim
	// too early and two at the end. Tasks have to be passed in the server's order, since it works
	// on whichever is current.
	void PlayTask(const Task &task)
	{
		constexpr float CLOSING_SECONDS = 4;
		const Text finished = to_string(task.times) + "/" + to_string(task.times);
		// Stops one short of the goal: of 10 catches 9 are counted here and the last one below. A
		// task with times 1 counts nothing yet.
		if(!task.cannon)
			Count(task.goal, task.times - 1);
		App::Run(ANNOUNCEMENT_SECONDS);

		Ref<NewbieTaskTitle> banner = FindAny<NewbieTaskTitle>();
		ASSERT_TRUE(banner);
		banner->OnBtnGetReward();
		EXPECT_NE(Progress(), finished);

		// Saved before the count, so that the server finds the new cannon when it looks at the
		// goal.
		if(task.cannon)
			server->account.Write(Saved::BEST_CANNON, *task.cannon);
		Count(task.goal, 1);
		App::Run(1);
		EXPECT_EQ(Progress(), finished);
		EXPECT_TRUE(banner->tipsNode->IsActive());
		EventCenter::Trigger("EVT_NEWBIE_TASK_SYNC");
		EXPECT_FALSE(banner->staticCompleteImg->IsActive()) << "the seal comes down once";

		// The second tap comes before the banner has closed and must not pay again. The sums in
		// the calling test would show it.
		for(int tap = 0; tap < 2; ++tap)
			banner->OnBtnGetReward();
		App::Run(CLOSING_SECONDS);
		EXPECT_FALSE(banner);
	}
};

TEST_F(NewcomerTasksTest, ComeOneAfterTheOtherAndPayOnce)
{
	constexpr Task TASKS[] = {
		{NewcomerTasks::SHOOT, SHOTS_TO_FIRE},
		{NewcomerTasks::CATCH, 10},
		{NewcomerTasks::CANNON, 50, CannonLevel::X50},
		{NewcomerTasks::LOCK, 1},
		{NewcomerTasks::FREEZE, 1},
		{NewcomerTasks::CATCH_GOLDEN, 1},
		{NewcomerTasks::CANNON, 100, CannonLevel::X100},
		{NewcomerTasks::CATCH_BOMB_CRAB, 1},
		{NewcomerTasks::CANNON, 300, CannonLevel::X300},
	};
	struct {
		int itemId;
		// What all tasks pay together.
		int64_t sum;
	} const PAID[] = {{CurrencyId::COINS, 65'000}, {CurrencyId::DIAMONDS, 180}, {ItemId::LOCK, 3}};

	// With a better cannon saved, a cannon task could be finished before its turn.
	server->account.Write(Saved::BEST_CANNON, CannonLevel::FIRST);
	// The player owns things already, so the rewards are measured as differences from these
	// counts.
	Account::Counts before = server->account.ItemCounts();
	for(const Task &task : TASKS) {
		SCOPED_TRACE(to_string(task.cannon.value_or(task.goal)));
		PlayTask(task);
	}

	App::Run(NEXT_TASK_SECONDS);
	EXPECT_EQ(Banner(), "");
	for(const auto &[itemId, sum] : PAID) {
		EXPECT_EQ(server->account.Count(itemId) - before[itemId], sum) << itemId;
		EXPECT_EQ(HandlerPlayerProperty::GetItemCount(itemId), server->account.Count(itemId)) << "what the player sees: " << itemId;
	}
}

TEST_F(NewcomerTasksTest, CountWhatIsDoneBeforeTheyAreTold)
{
	BeginTask(LOCK_TASK);
	Count(NewcomerTasks::LOCK, 1);
	for(NewcomerTasks::Goal next : {NewcomerTasks::FREEZE, NewcomerTasks::CATCH_GOLDEN}) {
		App::Run(NEXT_TASK_SECONDS);
		ClaimReward();
		// Half a second after the claim the next task has no banner yet, but the deed has to count
		// for it.
		Count(next, 1);
	}
	App::Run(NEXT_TASK_SECONDS);
	EXPECT_EQ(Progress(), "1/1");
}

TEST_F(NewcomerTasksTest, AskForNoSkillThatThePlayerHasUsed)
{
	server->account.Write(Saved::BEST_CANNON, CannonLevel::X50);
	BeginTask(CANNON_TASK);
	Count(NewcomerTasks::FREEZE, 1);

	NewcomerTasks &tasks = server->Feature<NewcomerTasks>();
	// Claims go straight to the server, and an empty answer means that nothing was paid. The first
	// is for the cannon already owned. The second fails until a lock is used, while the freeze
	// counted at the start pays for the last.
	EXPECT_TRUE(tasks.ClaimReward().Size());
	EXPECT_FALSE(tasks.ClaimReward().Size()) << "the lock is new";
	Count(NewcomerTasks::LOCK, 1);
	EXPECT_TRUE(tasks.ClaimReward().Size());
	EXPECT_TRUE(tasks.ClaimReward().Size()) << "the freeze is not";
}

TEST_F(NewcomerTasksTest, TheWantedFishIsCaughtAfterAWhile)
{
	constexpr int GOLDEN_FISH = 1204;
	constexpr int MAX_HITS = 60;
	BeginTask(GOLDEN_TASK);
	NewcomerTasks &tasks = server->Feature<NewcomerTasks>();
	// The hit is counted first and then the question asked, so the answer includes this hit.
	auto isCaughtBy = [&](int hitKind) {
		tasks.CountHit(hitKind);
		return tasks.HasToCatch(hitKind);
	};
	int hits = 1;
	// Ends with the hit that has to catch. After 60 misses hits is 61 and the check below fails.
	while(hits <= MAX_HITS && !isCaughtBy(GOLDEN_FISH)) {
		EXPECT_FALSE(isCaughtBy(FishKind::BOMB_CRAB)) << "no task asks for it";
		++hits;
	}
	EXPECT_LE(hits, MAX_HITS);
}

// When the Sea Beast leaves, the banner changes to the pig and back within a frame. The next task has to come all the same.
TEST_F(NewcomerTasksTest, GoOnAfterTheirBannerWasChangedTwiceAtOnce)
{
	FinishFirstTask();
	ClaimReward();
	App::Run(1);

	ReceiveMessage("game_gold_pig_start");
	App::Run(8);
	ASSERT_EQ(Banner(), "newbie_task_title");

	ReceiveMessage("game_big_nian_end");
	// Keeps the task after the catches open, as it asks for a better cannon. Its banner can then
	// be expected at the end.
	server->account.Write(Saved::BEST_CANNON, CannonLevel::FIRST);
	Count(NewcomerTasks::CATCH, 10);
	App::Run(ANNOUNCEMENT_SECONDS);
	ClaimReward();
	ReceiveMessage("game_big_nian_ready");
	App::Run(10);
	ReceiveMessage("game_gold_pig_end");
	App::Run(1);
	EXPECT_EQ(Banner(), "newbie_task_title");
}

// While the answer to the claim is on its way, a pig arrives and the server announces the next task.
TEST_F(NewcomerTasksTest, PaidLateLeaveTheNextOneInItsPlace)
{
	FinishFirstTask();
	// Claimed on the server without the button, so the client knows nothing of it until the reward
	// message is played three seconds later.
	server->Feature<NewcomerTasks>().ClaimReward();
	App::Run(2);
	ReceiveMessage("game_gold_pig_start");
	App::Run(1);
	ReceiveMessage("game_new_user_task_reward");
	App::Run(8);

	EXPECT_EQ(Banner(), "newbie_task_title");
	// This is the second task with nothing done. The late answer belongs to the first and must not
	// close it.
	EXPECT_EQ(Progress(), "0/10");
	EXPECT_TRUE(HasChoice());
}

TEST_F(NewcomerTasksTest, ArePaidBehindThePig)
{
	FinishFirstTask();
	FindAny<NewbieTaskTitle>()->OnBtnGetReward();
	ReceiveMessage("game_gold_pig_start");
	App::Run(NEXT_TASK_SECONDS);
	EXPECT_TRUE(HasChoice());
	ReceiveMessage("game_gold_pig_end");
	EXPECT_EQ(Banner(), "newbie_task_title");
}

// The server has paid the reward, but the game has not heard of it.
TEST_F(NewcomerTasksTest, GoOnWhenAnAnswerWasLost)
{
	constexpr float REPEAT_SECONDS = 17;
	server->account.Write(Saved::BEST_CANNON, CannonLevel::FIRST);
	FinishFirstTask();

	Ref<NewbieTaskTitle> banner = FindAny<NewbieTaskTitle>();
	banner->OnBtnGetReward();
	// From here on every answer is lost, with 0 none. The tap came before, so the claim itself
	// gets through.
	NetworkFaults::LoseOneIn(1);
	App::Run(3);
	NetworkFaults::LoseOneIn(0);

	// The reward is already paid, so this tap can't simply be answered with a payment. The banner
	// has to find its way on to the next task.
	banner->OnBtnGetReward();
	App::Run(REPEAT_SECONDS);
	ClaimReward();
	App::Run(ANNOUNCEMENT_SECONDS);
	EXPECT_EQ(Progress(), "0/10") << "the next task";
}
