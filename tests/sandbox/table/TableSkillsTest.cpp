/*
 * Checks how long a freeze lasts, how it shifts the times of the fish, and when a strong cannon
 * brings its summon. The freezes come from another seat than the player's and go straight to the
 * TableSkills feature, without a request. What follows is read from the messages, the fish groups
 * or the account after time has moved on.
 */
#include "sandbox/table/TableSkills.h"
#include "TableWithoutClient.h"
#include "client/core/CannonLevel.h"
#include "client/core/RoomKind.h"
#include "client/core/SkillId.h"

using namespace std;
using namespace Rivu;

struct TableSkillsTest : TableWithoutClient {};

// During a freeze no other fish come.
TEST_F(TableSkillsTest, AFreezeEndsWhenAllThatItHeldIsCaught)
{
	constexpr int ROBOT_SEAT = 2;
	constexpr unsigned SEED = 3;
	for(bool isAllCaught : {false, true}) {
		StartServer(SEED);
		Table().SitDown(RoomKind::SHALLOW_BAY);
		// One long frame lets fish in before the table is made quiet; the freeze needs something
		// to hold.
		Advance(1, 1);
		Table().SetQuiet(true);

		const double start = Time::RealTime();
		server->Feature<TableSkills>().Use(ROBOT_SEAT, SkillId::FREEZE, SkillPayment::ITEM);
		if(isAllCaught)
			Table().fishes.Clear();
		// Longer than the ten seconds of a full freeze, so a release is found in both cases. With
		// all fish gone it comes after three.
		Advance(15);

		const auto release = ranges::find(messages, "freeze_release", &Message::cmd);
		ASSERT_NE(release, messages.end());
		EXPECT_NEAR(release->time - start, isAllCaught ? 3 : 10, 0.5);
	}
}

// Clients that ask for the fish afterwards see them where all others do.
TEST_F(TableSkillsTest, FishThatWereFrozenAreToldAsLaterOnes)
{
	Begin();
	Send("turtles_1");
	auto enterTime = [&] { return Table().fishes.GroupsToJson().At(0).At("enT").As<double>(); };
	const double before = enterTime();
	server->Feature<TableSkills>().Use(OWN_SEAT + 1, SkillId::FREEZE, SkillPayment::ITEM);
	Advance(2);
	// Two seconds of standing still move the entry time by the same two seconds.
	EXPECT_NEAR(enterTime(), before + 2, 0.2);
}

// The player gets the summon at once, not only at the next table.
TEST_F(TableSkillsTest, ACannonThatBringsASummonADayBringsItAtOnce)
{
	constexpr int CANNON = CannonLevel::X50000;
	StartServer();
	Account &account = server->account;
	account.Write(Saved::BEST_CANNON, CANNON - 1);
	Ask("game", "quick_start", {{"roomId", RoomKind::SHALLOW_BAY}});
	const int64_t before = account.Count(ItemId::SUMMON);
	// The first round changes nothing and must bring nothing, the second reaches the cannon and
	// brings one summon. The third repeats it to show that a further update on the same day brings
	// no more.
	for(int steps : {0, 1, 1}) {
		account.Write(Saved::BEST_CANNON, CANNON - 1 + steps);
		server->Update();
		EXPECT_EQ(account.Count(ItemId::SUMMON), before + steps);
	}
}
