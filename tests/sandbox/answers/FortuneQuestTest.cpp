#include "sandbox/answers/tasks/FortuneQuest.h"
#include "client/core/CannonLevel.h"
#include "sandbox/DataFiller.h"
#include "sandbox/shared/Economy.h"
#include "tests/sandbox/MachinePlayer.h"

using namespace std;
using namespace Rivu;

struct FortuneQuestTest : MachinePlayer {
	// The parts of the quest, as accounts have them.
	enum { MACHINES = 2, OVER };
};

TEST_F(FortuneQuestTest, TheHallHearsAtOnceThatItsTimeIsUp)
{
	server->account.Write(SavedValue<Json>{"quest"}, {{"part", int(MACHINES)}, {"ends", 1}});
	server->Ask("game", "data");
	EXPECT_EQ(DataFiller(server->account, server->Now(), {}).Fill("$questGuide").At("step").As<int>(), OVER);
}

TEST_F(FortuneQuestTest, GoesOnWhenItWasSavedWithFewerTasks)
{
	constexpr int SECOND_MACHINE = 1;
	server->account.Write(SavedValue<Json>{"quest"},
		{{"part", int(MACHINES)}, {"ends", server->Now() + 1000}, {"stage", SECOND_MACHINE}, {"done", vector<int>{1}},
			{"chestCoins", vector<int>{1}}});
	server->Ask("game", "data");
	Spin(10, MachineNumber::DRAGON_DRUM);
	const int64_t before = Coins();
	EXPECT_EQ(Ask("game", "slot_fq_get_rewards", {{"task_id", 102}}), 0);
	EXPECT_GE(Coins(), before + 200'000);
}

TEST_F(FortuneQuestTest, LeadsFromMachineToMachineAndPaysEachChestOnce)
{
	EXPECT_NE(Ask("game", "slot_do_novice_guide", {{"step", 1}}), 0) << "who has played for a while has none";
	FortuneQuest::Begin(server->account);

	// The coins that the server has last announced for that chest.
	auto announcedCoins = [&](int chest) {
		int64_t coins = 0;
		for(const Json &message : received) {
			if(message.At("cmd").ToText() == "fortune_quest" && message.At("result").Has("info"))
				coins = message.At("result").At("info").At("task_list").At(chest).At("rewards").At(0).At("count").As<int64_t>();
		}
		return coins;
	};

	int64_t before = Coins();
	EXPECT_EQ(Ask("game", "slot_do_novice_guide", {{"step", 1}}), 0);
	EXPECT_NE(Ask("game", "slot_do_novice_guide", {{"step", 1}}), 0);
	EXPECT_EQ(Coins(), before + 50'000);

	for(int lesson : {1, 2}) {
		EXPECT_NE(Ask("game", "slot_do_novice_task", {{"task_id", lesson}}), 0);
		Spin(3);
		EXPECT_EQ(Ask("game", "slot_do_novice_task", {{"task_id", lesson}}), 0);
	}

	for(auto [game, task] : {pair(MachineNumber::LION_GOLD, 101), {MachineNumber::DRAGON_DRUM, 102}, {MachineNumber::DRAGON_DANCE, 103}}) {
		Spin(10, game == MachineNumber::LION_GOLD ? MachineNumber::DRAGON_DANCE : MachineNumber::LION_GOLD);
		EXPECT_NE(Ask("game", "slot_fq_get_rewards", {{"task_id", task}}), 0) << "that was another machine";
		Spin(10, game);
		Ask("hall", "get_slot_game_list");
		const int64_t promised = announcedCoins(task - 101);
		// A stronger cannon raises only the next promise.
		Economy::SetBestCannon(server->account, CannonLevel::X900 + task - 90);
		before = Coins();
		EXPECT_EQ(Ask("game", "slot_fq_get_rewards", {{"task_id", task}}), 0);
		EXPECT_EQ(Coins(), before + promised);
		EXPECT_GE(promised, 100'000);
		EXPECT_GT(announcedCoins(task - 101), promised);
		EXPECT_NE(Ask("game", "slot_fq_get_rewards", {{"task_id", task}}), 0);
	}
}
