/*
 * Runs treasure races and checks who wins them and how much the prize is. The settings that bring
 * the race soon must be written before "quick_start"; the test then waits until the race runs and
 * reports catches straight to TreasureRace. Finish moves time on until the result is among the
 * messages.
 */
#include "TableWithoutClient.h"
#include "client/core/CannonLevel.h"
#include "client/core/FishKind.h"
#include "client/core/RoomKind.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/table/TreasureRace.h"

using namespace std;
using namespace Rivu;

struct TreasureRaceRulesTest : TableWithoutClient {
	static constexpr int SECONDS_TO_RACE = 12, RACE_SECONDS = 200;

	// Waits for the result of the race that runs; null if there is none.
	Json Finish()
	{
		// Searched anew at each call, because new messages can move the list and make an old
		// iterator invalid.
		auto finish = [this] {
			return ranges::find_if(messages, [](const Message &message) { return message.Is("cmptt_task", "finish"); });
		};
		for(int i = 0; i < RACE_SECONDS && finish() == messages.end(); ++i)
			Advance(1, 0.25f);
		return finish() == messages.end() ? Json() : finish()->result;
	}
};

TEST_F(TreasureRaceRulesTest, TheTreasureIsForWhoHasCaughtMostByTheEnd)
{
	constexpr int BLUE = FishKind::BLUEFIN;
	constexpr int SHRIMP = FishKind::SHRIMP;
	constexpr int CRAB = FishKind::CRAB;
	constexpr unsigned SEED = 5;

	struct {
		const char *what;
		// Each seat with the kind of fish that it has caught.
		vector<pair<int, int>> caught;
		// The seat that wins, or 0 for nobody.
		int winner;
	} cases[] = {
		{"nobody has any", {}, 0},
		{"one of the neighbours", {{2, CRAB}, {1, SHRIMP}, {2, CRAB}}, 2},
		{"the first of two with as many", {{1, BLUE}, {3, CRAB}, {3, CRAB}, {1, BLUE}}, 3},
		{"more than is asked for counts no more",
			{{4, CRAB}, {4, CRAB}, {4, CRAB}, {4, CRAB}, {1, BLUE}, {1, BLUE}, {1, BLUE}, {4, CRAB}, {1, SHRIMP}, {1, SHRIMP}, {4, CRAB}},
			1},
	};

	// In the third case seats 1 and 3 both have two fish, but seat 3 had its second one earlier.
	// In the last, seat 4 has six crabs and seat 1 only five fish, yet of two kinds: the surplus
	// crabs do not count, and seat 1 wins.
	for(const auto &[what, caught, winner] : cases) {
		SCOPED_TRACE(what);
		StartServer(SEED);
		server->account.Write(TestSettings::SECONDS_TO_RACE, 1);
		Ask("game", "quick_start", {{"roomId", RoomKind::SHALLOW_BAY}});
		Table().SetQuiet(true);
		Advance(SECONDS_TO_RACE, 0.25f);
		for(auto [seat, kind] : caught)
			server->Feature<TreasureRace>().CountCatch(seat, kind);

		const Json result = Finish();
		ASSERT_TRUE(result.IsObject());
		// A neighbour's win has a reward in the result, too; only a race without a winner has
		// none.
		EXPECT_EQ(result.At("reward").Size() > 0, winner > 0);
		if(winner)
			EXPECT_EQ(result.At("ranks").At("1").At("uid").As<int64_t>(), Table().seats.UserIdOf(winner));
	}
}

TEST_F(TreasureRaceRulesTest, PaysByTheShotsThatWereFiredInIt)
{
	constexpr int SHOTS = 20;
	constexpr unsigned SEED = 3;
	constexpr int PRIZE = 200;
	StartServer(SEED);
	server->account.Write(Saved::BEST_CANNON, CannonLevel::X10000);
	server->account.Write(TestSettings::SECONDS_TO_RACE, 1);
	server->account.Write(TestSettings::RACE_PRIZE, "chip");
	Ask("game", "quick_start", {{"roomId", RoomKind::SHALLOW_BAY}});
	Table().SetQuiet(true);
	Advance(SECONDS_TO_RACE, 0.25f);

	server->account.Set(CurrencyId::COINS, 1'000'000);
	for(int shot = 1; shot <= SHOTS; ++shot)
		Table().Fire(OWN_SEAT, CannonLevel::X100, {}, shot);
	// Nobody else is given a catch, so a single crab is enough to win.
	server->Feature<TreasureRace>().CountCatch(OWN_SEAT, FishKind::CRAB);
	// Changed after the last shot: the prize must stay at 200 times the 100 coins of the cannon
	// that fired, which is 20,000.
	Table().ChangeCannon(CannonLevel::X10000);

	EXPECT_EQ(Finish().At("reward").At("chip").As<int64_t>(), PRIZE * ConfigTables::WeaponCost(CannonLevel::X100));
}
