/*
 * Checks when the goals are announced and what collecting them brings. The first test crosses the
 * limit of ten catches and follows the order of the messages. The second fulfils the goals by
 * writing the counters directly, and then claims them one by one through the server.
 */
#include "sandbox/table/Achievements.h"
#include "client/core/CannonLevel.h"
#include "client/player/Me.h"
#include "sandbox/account/Account.h"
#include "tests/sandbox/NewPlayer.h"

using namespace std;
using namespace Rivu;

struct AchievementsTest : NewPlayer {};

TEST_F(AchievementsTest, GoalsOpenWithTheFirstOneAndThenTellOfIt)
{
	server->account.Write(Saved::CATCHES, 9);
	server->Feature<Achievements>().OnSitDown();
	EXPECT_FALSE(Sends("achievement_open", 3));
	// OnSitDown isn't called again, so the tenth catch has to be noticed while the player sits
	// there.
	server->account.Write(Saved::CATCHES, 10);
	EXPECT_TRUE(Sends("achievement_open", 2));
	EXPECT_FALSE(Sends("get_achievement_detail", 3)) << "one after the other";
	EXPECT_TRUE(Sends("get_achievement_detail", 5));
	EXPECT_FALSE(Sends("achievement_open", 5));
}

TEST_F(AchievementsTest, EachHundredPointsOfGoalsBringARelic)
{
	server->account.Write(Saved::CATCHES, 10'000);
	server->account.Write(Saved::GOLDEN_CATCHES, 60);
	server->account.Write(Saved::ARMED_CATCHES, 30);
	server->account.Write(Saved::BOSS_CATCHES, 40);
	server->account.Write(Saved::BEST_CANNON, CannonLevel::X10000);

	for(int goal = 1; goal <= 28; ++goal)
		server->Ask("game", "get_achievement_reward", {{"achievement_id", goal}});

	EXPECT_TRUE(Sends(Account::NameOf(ItemId::RELIC_BASIN).c_str()));
	// By the rule of one relic per hundred points, two pieces mean that the claimed goals have
	// passed a hundred twice.
	EXPECT_EQ(server->account.Count(ItemId::RELIC_BASIN), 2);
	server->Ask("game", "get_achievement_info", {{"main_id", 1}});
	EXPECT_TRUE(Sends(R"("legend":[0,0,"",100,100,)")) << "nothing is left to collect, and the bar is full";
}
