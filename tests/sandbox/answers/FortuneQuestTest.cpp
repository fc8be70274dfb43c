/*
 * Plays the quest through the requests that a client sends, and checks the answer codes, the paid
 * coins and the announced sums. The first fixture's tests write a saved quest or begin a new one
 * themselves. The second fixture goes through the guide and both lessons in SetUp, so its test
 * starts at the first chest.
 */
#include "sandbox/answers/quests/FortuneQuest.h"
#include "client/core/CannonLevel.h"
#include "sandbox/DataFiller.h"
#include "sandbox/shared/Economy.h"
#include "tests/sandbox/MachinePlayer.h"

using namespace std;
using namespace Rivu;

struct FortuneQuestTest : MachinePlayer {
	// The phases of the quest, as accounts have them.
	enum { MACHINES = 2, OVER };
};

TEST_F(FortuneQuestTest, TheHallHearsAtOnceThatItsTimeIsUp)
{
	// An end time of 1 has long passed, so the saved phase 2 must have become 3 after this one
	// request for data.
	server->account.Write(SavedValue<Json>{"quest"}, {{"phase", int(MACHINES)}, {"endTime", 1}});
	server->Ask("game", "data");
	EXPECT_EQ(DataFiller(server->account, server->Now(), {}).Fill("$questGuide").At("step").As<int>(), OVER);
}

TEST_F(FortuneQuestTest, GoesOnWhenItWasSavedWithFewerTasks)
{
	constexpr int SECOND_MACHINE = 1;
	// The stage points to the second entry, but both lists have just one, as if saved when there
	// were fewer tasks. The quest must go on without reading past their ends.
	server->account.Write(SavedValue<Json>{"quest"},
		{{"phase", int(MACHINES)}, {"endTime", server->Now() + 1000}, {"stage", SECOND_MACHINE}, {"done", vector<int>{1}},
			{"chestCoins", vector<int>{1}}});
	server->Ask("game", "data");
	Spin(10, MachineNumber::DRAGON_DRUM);
	const int64_t before = Coins();
	EXPECT_EQ(Ask("game", "slot_fq_get_rewards", {{"task_id", 102}}), 0);
	EXPECT_GE(Coins(), before + 200'000);
}

TEST_F(FortuneQuestTest, GuidesWhoHasNotPlayedYet)
{
	constexpr int64_t GUIDES_REWARD = 50'000;
	EXPECT_NE(Ask("game", "slot_do_novice_guide", {{"step", 1}}), 0) << "who has played for a while has no guide";
	FortuneQuest::Begin(server->account);

	const int64_t before = Coins();
	EXPECT_EQ(Ask("game", "slot_do_novice_guide", {{"step", 1}}), 0);
	EXPECT_NE(Ask("game", "slot_do_novice_guide", {{"step", 1}}), 0);
	EXPECT_EQ(Coins(), before + GUIDES_REWARD);

	for(int lesson : {1, 2}) {
		// Three spins finish a lesson. The refusal in the second round shows that the spins of
		// lesson 1 don't count for lesson 2.
		EXPECT_NE(Ask("game", "slot_do_novice_task", {{"task_id", lesson}}), 0);
		Spin(3);
		EXPECT_EQ(Ask("game", "slot_do_novice_task", {{"task_id", lesson}}), 0);
	}
}

struct FortuneChestsTest : FortuneQuestTest {
	static constexpr int FIRST_TASK = 101;

	void SetUp() override
	{
		FortuneQuestTest::SetUp();
		FortuneQuest::Begin(server->account);
		Ask("game", "slot_do_novice_guide", {{"step", 1}});
		for(int lesson : {1, 2}) {
			Spin(3);
			Ask("game", "slot_do_novice_task", {{"task_id", lesson}});
		}
	}

	bool Claim(int task) { return Ask("game", "slot_fq_get_rewards", {{"task_id", task}}) == 0; }

	// The coins that the server has last announced for the chest of that task.
	int64_t AnnouncedCoins(int task) const
	{
		// Later messages replace earlier ones, and 0 remains if there was none. Task 102 is entry
		// 1 of the list.
		int64_t coins = 0;
		for(const Json &message : received) {
			if(message.At("cmd").ToText() == "fortune_quest" && message.At("result").Has("info"))
				coins = message.At("result").At("info").At("task_list").At(task - FIRST_TASK).At("rewards").At(0).At("count").As<int64_t>();
		}
		return coins;
	}
};

TEST_F(FortuneChestsTest, LeadFromMachineToMachineAndPayOnceWhatWasAnnounced)
{
	constexpr int64_t LEAST_REWARD = 100'000;
	constexpr int SPINS = 10;
	// Also picks the cannon below: X900 + 11, then + 12 and + 13, so each round has a stronger
	// one.
	int task = FIRST_TASK;
	int otherMachine = MachineNumber::DRAGON_DANCE;
	for(int machine : {MachineNumber::LION_GOLD, MachineNumber::DRAGON_DRUM, MachineNumber::DRAGON_DANCE}) {
		SCOPED_TRACE(task);
		Spin(SPINS, otherMachine);
		EXPECT_FALSE(Claim(task)) << "that was another machine";
		Spin(SPINS, machine);
		Ask("hall", "get_slot_game_list");
		const int64_t announced = AnnouncedCoins(task);
		EXPECT_GE(announced, LEAST_REWARD);

		// A stronger cannon raises only the next announcement.
		Economy::SetBestCannon(server->account, CannonLevel::X900 + task - 90);
		const int64_t before = Coins();
		EXPECT_TRUE(Claim(task));
		EXPECT_EQ(Coins(), before + announced);
		EXPECT_GT(AnnouncedCoins(task), announced);
		EXPECT_FALSE(Claim(task));
		++task;
		otherMachine = MachineNumber::LION_GOLD;
	}
}
