#include "TableWithoutClient.h"
#include "client/core/FishKind.h"
#include "client/core/RoomKind.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/table/TreasureRace.h"

using namespace std;
using namespace Rivu;

struct TreasureRaceRulesTest : TableWithoutClient {};

TEST_F(TreasureRaceRulesTest, TheTreasureIsForWhoHasCaughtMostByTheEnd)
{
	constexpr int BLUE = FishKind::BLUEFIN;
	constexpr int SHRIMP = FishKind::SHRIMP;
	constexpr int CRAB = FishKind::CRAB;
	constexpr unsigned SEED = 5;
	constexpr int SECONDS_TO_RACE = 12, RACE_SECONDS = 200;

	struct {
		const char *what;
		// Each seat with the kind of fish that it has caught.
		vector<pair<int, int>> caught;
		int winner;
	} cases[] = {
		{"nobody has any", {}, 0},
		{"one of the neighbours", {{2, CRAB}, {1, SHRIMP}, {2, CRAB}}, 2},
		{"the first of two with as many", {{1, BLUE}, {3, CRAB}, {3, CRAB}, {1, BLUE}}, 3},
		{"more than is asked for counts no more",
			{{4, CRAB}, {4, CRAB}, {4, CRAB}, {4, CRAB}, {1, BLUE}, {1, BLUE}, {1, BLUE}, {4, CRAB}, {1, SHRIMP}, {1, SHRIMP}, {4, CRAB}},
			1},
	};

	for(const auto &[what, caught, winner] : cases) {
		SCOPED_TRACE(what);
		StartServer(SEED);
		server->account.Write(TestSettings::SECONDS_TO_RACE, 1);
		Ask("game", "quick_start", {{"roomId", RoomKind::SHALLOW_BAY}});
		Table().SetQuiet(true);
		Advance(SECONDS_TO_RACE, 0.25f);
		for(auto [seat, kind] : caught)
			server->Feature<TreasureRace>().CountCatch(seat, kind);

		auto finish = [this] {
			return ranges::find_if(messages, [](const Message &message) { return message.Is("cmptt_task", "finish"); });
		};
		for(int i = 0; i < RACE_SECONDS && finish() == messages.end(); ++i)
			Advance(1, 0.25f);
		ASSERT_NE(finish(), messages.end());
		const Json result = finish()->result;
		EXPECT_EQ(result.At("reward").Size() > 0, winner > 0);
		if(winner)
			EXPECT_EQ(result.At("ranks").At("1").At("uid").As<int64_t>(), Table().seats.UserIdOf(winner));
	}
}
