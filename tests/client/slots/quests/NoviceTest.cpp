// Rewards for the tasks of the new players' guide, with a lost or refusing server.
#include "QuietTable.h"
#include "RequestTracker.h"
#include "SlotFortuneQuestModel.h"
#include "SlotsNoviceModel.h"
#include "SlotsPlayer.h"

using namespace std;
using namespace Rivu;

namespace {
Json Told(const char *action, Json result)
{
	result.Set("action", action);
	return {{"cmd", "game"}, {"result", result}};
}

struct NoviceReward : testing::Test {
	static void SetUpTestSuite() { ContentLoader::Start(); }

	void SetUp() override
	{
		server->lost = {"game_slot_do_new_user_task", "game_slot_do_novice_task", "game_data"};
		NetCenter::UseLocalServer(server);
	}

	int Asked(const char *request) { return server->requests[request]; }

	SlotsPlayer player{"VadudodAvuz"};
	Obj<QuietTable::Server> server = New<QuietTable::Server>();
};
}

TEST_F(NoviceReward, IsAskedForAgainAndHammersNobody)
{
	constexpr const char *REWARD = "game_slot_do_new_user_task";
	auto tell = [](int task) {
		NetCenter::Deliver(Told("slot_new_user_task_update",
			{{"task_id", task}, {"task_process", 3}, {"task_target", 3}, {"task_rewards", Account::Rewards({{Account::COINS, 5000}})}}));
		App::Run(2);
	};
	tell(1);
	EXPECT_EQ(Asked(REWARD), 1);
	App::Run(21);
	EXPECT_EQ(Asked(REWARD), 2) << "nothing came";
	NetCenter::Deliver(Told("slot_do_new_user_task", {{"code", -4}}));
	App::Run(5);
	EXPECT_EQ(Asked(REWARD), 2) << "refused";
	EXPECT_GE(Asked("game_data"), 1) << "how does it stand?";
	tell(2);
	EXPECT_EQ(Asked(REWARD), 3) << "it is another task";
}

// The answer for the last task was lost: the start of the next quest ends the guide.
TEST_F(NoviceReward, OfTheQuestsGuideIsNotPromisedTwice)
{
	using Quest = NS_SLOTS::SlotFortuneQuestModel;
	NetCenter::Deliver({{"cmd", "fortune_quest"},
		{"result",
			{{"action", "novice_task_update"}, {"code", 0},
				{"task_list",
					Json::Array({
						{{"desc", "spin"}, {"task_id", 1}, {"process", 3}, {"target", 3}, {"is_got", 1},
							{"rewards", Account::Rewards({{Account::COINS, 10000}})}},
						{{"desc", "win"}, {"task_id", 2}, {"process", 2}, {"target", 2}, {"is_got", 0},
							{"rewards", Account::Rewards({{Account::COINS, 20000}})}},
					})}}}});
	App::Run(6);
	EXPECT_EQ(Asked("game_slot_do_novice_task"), 1);
	EXPECT_TRUE(Quest::Inst().CurrentTask());
	server->SendMessageFile("fortune_quest_info");
	App::Run(1);
	EXPECT_FALSE(Quest::Inst().CurrentTask());
}
