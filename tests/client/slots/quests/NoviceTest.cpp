// Rewards for the tasks of the new players' guide, with a lost or refusing server.
#include "client/net/NetCenter.h"
#include "client/slots/quests/SlotFortuneQuestModel.h"
#include "client/slots/quests/SlotsNoviceModel.h"
#include "tests/stage/CountingServer.h"
#include "tests/stage/SlotsPlayer.h"

using namespace std;
using namespace Rivu;

namespace {
// A request is named after both parts together: the answer "slot_do_new_user_task" under "game"
// belongs to the request "game_slot_do_new_user_task".
Json GameMessage(const char *action, Json result)
{
	result.Set("action", action);
	return {{"cmd", "game"}, {"result", result}};
}

// Counts the requests that leave the client, while those listed as lost get no answer. The tests
// deliver the answers themselves, which lets them choose the order and the moment. The player is a
// member and so exists before SetUp puts the counting server in place.
struct NoviceReward : testing::Test {
	void SetUp() override
	{
		server->lost = {"game_slot_do_new_user_task", "game_slot_do_novice_task", "game_data"};
		NetCenter::UseLocalServer(server);
	}

	SlotsPlayer player{"VadudodAvuz"};
	Obj<CountingServer> server = New<CountingServer>();
};
}

TEST_F(NoviceReward, IsRequestedAgainAfterSilenceButNotAfterARefusal)
{
	constexpr const char *REWARD = "game_slot_do_new_user_task";
	auto finishTask = [](int task) {
		NetCenter::Deliver(GameMessage("slot_new_user_task_update",
			{{"task_id", task}, {"task_process", 3}, {"task_target", 3}, {"task_rewards", Account::Rewards({{CurrencyId::COINS, 5000}})}}));
		App::Run(2);
	};

	finishTask(1);
	EXPECT_EQ(server->Count(REWARD), 1);
	// Long enough for the request to be sent once more, but not twice.
	App::Run(21);
	EXPECT_EQ(server->Count(REWARD), 2) << "nothing came";

	// A refusal is an answer, so the same reward is not asked for again. The client asks for the
	// state of the game instead.
	NetCenter::Deliver(GameMessage("slot_do_new_user_task", {{"code", -4}}));
	App::Run(5);
	EXPECT_EQ(server->Count(REWARD), 2) << "refused";
	EXPECT_GE(server->Count("game_data"), 1) << "how does it stand?";

	// The refusal holds for task 1 only; finishing task 2 sends the third request.
	finishTask(2);
	EXPECT_EQ(server->Count(REWARD), 3) << "it is another task";
}

// Over a slow line, the progress of the next task comes first.
TEST_F(NoviceReward, IsThatOfTheTaskThatWasPaid)
{
	auto news = [](int task, int done, int coins) {
		return Json{{"task_id", task}, {"task_process", done}, {"task_target", 3},
			{"task_rewards", Account::Rewards({{CurrencyId::COINS, coins}})}};
	};
	const NS_SLOTS::SlotsNoviceModel &guide = NS_SLOTS::SlotsNoviceModel::Inst();
	NetCenter::Deliver(GameMessage("slot_new_user_task_update", news(1, 3, 5000)));
	NetCenter::Deliver(GameMessage("slot_new_user_task_update", news(2, 1, 10000)));
	// This answer pays task 1, though task 2 is already the current one, so the reward must be the
	// 5000 of task 1. Its news of task 2 is older than what the client has: the progress stays at
	// 1 and does not fall back to 0.
	NetCenter::Deliver(GameMessage("slot_do_new_user_task", {{"code", 0}, {"next_task_info", news(2, 0, 10000)}}));
	EXPECT_EQ(CoinsOf(guide.paidRewards()), 5000);
	EXPECT_EQ(guide.cur_novice_task()->task_process, 1);

	// Here the answer itself brings the next task. The 10000 of task 2 count as paid, and task 3
	// takes its place.
	NetCenter::Deliver(GameMessage("slot_do_new_user_task", {{"code", 0}, {"next_task_info", news(3, 0, 20000)}}));
	EXPECT_EQ(CoinsOf(guide.paidRewards()), 10000);
	EXPECT_EQ(guide.cur_novice_task()->task_id, 3);
}

// Players may leave the machine before its card has said goodbye.
TEST_F(NoviceReward, OfTheLastTaskEndsTheGuide)
{
	NetCenter::Deliver(GameMessage("slot_new_user_task_update",
		{{"task_id", 5}, {"task_process", 20}, {"task_target", 20}, {"task_rewards", Account::Rewards({{CurrencyId::COINS, 5000}})}}));
	const NS_SLOTS::SlotsNoviceModel &guide = NS_SLOTS::SlotsNoviceModel::Inst();
	ASSERT_TRUE(guide.cur_novice_task());
	EXPECT_EQ(guide.cur_novice_task()->task_id, 5);
	// No frame runs between this answer and the checks, so the guide must end with the message
	// itself and not with anything the screen does later.
	NetCenter::Deliver(GameMessage("slot_do_new_user_task", {{"code", 0}, {"next_task_info", {{"is_end", 1}}}}));
	EXPECT_FALSE(guide.cur_novice_task());
	EXPECT_EQ(guide.guide_states(), NS_SLOTS::SlotsNoviceModel::OVER);
}

// The answer for the last task was lost: the start of the next quest ends the guide.
TEST_F(NoviceReward, OfTheQuestsGuideIsNotPromisedTwice)
{
	using NS_SLOTS::SlotFortuneQuestModel;
	// Both tasks are done, and one is paid.
	auto task = [](int id, int isPaid, int coins) {
		return Json{
			{"desc", "spin"},
			{"task_id", id},
			{"process", 3},
			{"target", 3},
			{"is_got", isPaid},
			{"rewards", Account::Rewards({{CurrencyId::COINS, coins}})},
		};
	};

	// Only task 2 is finished and unpaid, so one request goes out for it. As it is lost, the task
	// stays current.
	const Json tasks = Json::Array({task(1, 1, 10'000), task(2, 0, 20'000)});
	NetCenter::Deliver({{"cmd", "fortune_quest"}, {"result", {{"action", "novice_task_update"}, {"code", 0}, {"task_list", tasks}}}});
	App::Run(6);
	EXPECT_EQ(server->Count("game_slot_do_novice_task"), 1);
	EXPECT_TRUE(SlotFortuneQuestModel::Inst().CurrentTask());

	SlotFortuneQuestModel &model = SlotFortuneQuestModel::Inst();
	// The wheel must be due first, or the last check would pass without the quest having done
	// anything.
	model.PutOffWheel();
	model.ParseData({{"step", 0}, {"is_end", 0}, {"spin_reward", Account::Rewards({{CurrencyId::COINS, 50'000}})}});
	EXPECT_TRUE(model.IsWheelDue());

	// The quest's own start proves that the guide is behind the player, so both the unpaid task
	// and the wheel are dropped.
	server->SendMessageFile("fortune_quest_info");
	App::Run(1);
	EXPECT_FALSE(model.CurrentTask());
	EXPECT_FALSE(model.IsWheelDue()) << "the guide is over";
}
