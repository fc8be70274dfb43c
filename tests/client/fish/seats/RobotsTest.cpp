/*
 * Checks that a robot fires for as long as it is ordered to, only while this player's game runs
 * it, and at the better fish when told to aim. Orders are delivered as server messages, and the
 * shots counted for its seat show the effect.
 */
#include "client/core/FishKind.h"
#include "client/fish/seats/RobotModel.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;

// The robot of the second seat.
struct RobotsTest : TableFixture {
	void Order(const char *action, Json result) const
	{
		result.Set("action", action);
		// An order concerns the robot unless it names another user, as HandTo does with the player
		// who is to run it.
		result.Set("userId", result.Has("userId") ? result.At("userId") : Json(RobotId()));
		NetCenter::Deliver({{"cmd", "game"}, {"result", result}});
	}

	void Fire(int type, int seconds) const { Order("send_robot_fire_msg", {{"fire_type", type}, {"fire_interval", seconds}}); }

	// The game of this player plays the robot from now on.
	void HandTo(int64_t userId) const
	{
		Order("send_robot_info", {{"userId", userId}, {"robot_info", Json::Array({{{"robot_id", RobotId()}, {"seat_id", 2}}})}});
	}

	// Counts new shots only: the number of bullets in flight is limited.
	int ShotsIn(float seconds) const
	{
		// Gives the order time to take effect, then clears the bullets of the seat, so the limit
		// doesn't hold back new shots.
		App::Run(0.3f);
		GameView::ClearBullets(2);
		const int before = table->seats.StatsOf(2).shots;
		App::Run(seconds);
		return table->seats.StatsOf(2).shots - before;
	}

	int64_t RobotId() const { return table->seats.UserIdOf(2); }
};

TEST_F(RobotsTest, FireForAsLongAsTheyAreTold)
{
	EXPECT_EQ(ShotsIn(1), 0);
	constexpr int UNKNOWN_TYPE = 5;
	Fire(UNKNOWN_TYPE, 10);
	EXPECT_EQ(ShotsIn(1), 0) << "a way that nobody knows";
	Fire(Robot::RANDOM_POINT, 2);
	// The order lasts 2 seconds, and this count uses 0.3 + 1.8 = 2.1, so the next one begins after
	// its end.
	EXPECT_GT(ShotsIn(1.8f), 3);
	EXPECT_EQ(ShotsIn(2), 0) << "the time is over";

	Fire(Robot::RANDOM_POINT, 30);
	EXPECT_GT(ShotsIn(1), 1);
	Order("send_robot_stop_msg", Json::Object());
	App::Run(0.3f);
	EXPECT_EQ(ShotsIn(2), 0);
}

TEST_F(RobotsTest, FireWhereTheyArePlayed)
{
	// An id other than this player's own.
	HandTo(10002);
	Fire(Robot::RANDOM_POINT, 10);
	EXPECT_EQ(ShotsIn(2), 0) << "somebody else plays it now";
	HandTo(Account::USER_ID);
	Fire(Robot::RANDOM_POINT, 10);
	EXPECT_GT(ShotsIn(2), 1);
}

TEST_F(RobotsTest, LockTheBetterFishWhenTheyAreToldToAim)
{
	// The lesser fish comes first, so locking simply the first one would give 7001.
	AddFish(FishKind::BLUEFIN, 7001);
	AddFish(FishKind::SHARK, 7002);
	Fire(Robot::BEST_FISH, 10);
	App::Run(0.4f);
	EXPECT_EQ(Game::players.Get(2)->lockFishId(), 7002);
}
