#include "client/core/FishKind.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;

struct RobotsTest : TableFixture {};

TEST_F(RobotsTest, RobotsFireForAsLongAndInTheWayTheyAreTold)
{
	int64_t robot = table->seats.UserIdOf(2);
	auto order = [&](const char *action, Json result) {
		result.Set("action", action);
		result.Set("userId", result.Has("userId") ? result.At("userId") : Json(robot));
		NetCenter::Deliver({{"cmd", "game"}, {"result", result}});
	};
	auto host = [&](int64_t user) {
		order("send_robot_info", {{"userId", user}, {"robot_info", Json::Array({{{"robot_id", robot}, {"seat_id", 2}}})}});
	};

	// Counts new shots only: the number of bullets in flight is limited.
	auto shotsIn = [&](float seconds) {
		App::Run(0.3f);
		GameView::ClearBullets(2);
		int before = table->seats.StatsOf(2).shots;
		App::Run(seconds);
		return table->seats.StatsOf(2).shots - before;
	};
	auto fire = [&](int type, int seconds) { order("send_robot_fire_msg", {{"fire_type", type}, {"fire_interval", seconds}}); };

	EXPECT_EQ(shotsIn(1), 0);
	fire(5, 10);
	EXPECT_EQ(shotsIn(1), 0) << "a way that nobody knows";
	fire(0, 2);
	EXPECT_GT(shotsIn(1.8f), 3);
	EXPECT_EQ(shotsIn(2), 0) << "the time is over";

	fire(0, 30);
	EXPECT_GT(shotsIn(1), 1);
	order("send_robot_stop_msg", Json::Object());
	App::Run(0.3f);
	EXPECT_EQ(shotsIn(2), 0);

	host(10002);
	fire(0, 10);
	EXPECT_EQ(shotsIn(2), 0) << "somebody else plays it now";
	host(Account::USER_ID);

	AddFish(FishKind::BLUEFIN, 7001);
	AddFish(1107, 7002);
	fire(1, 10);
	App::Run(0.4f);
	EXPECT_EQ(Game::players.Get(2)->lockFishId, 7002) << "the better fish";
}
