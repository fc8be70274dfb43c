#include "Shots.h"
#include "client/core/FishKind.h"
#include "client/core/RoomKind.h"
#include "client/core/SkillId.h"
#include "client/player/Me.h"
#include "engine/scene/Time.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/FishFacts.h"
#include "sandbox/table/FishTracks.h"
#include "sandbox/table/SeaBeastHunt.h"
#include "sandbox/table/TableServer.h"
#include "sandbox/table/TableSkills.h"
#include "sandbox/table/TreasureRace.h"

using namespace std;
using namespace Rivu;

namespace {
// A server without a client, and the table at which the player sits.
struct TableVisit {
	explicit TableVisit(unsigned seed = 0) : table(server.Open<TableServer>(OWN_SEAT, seed)) {}

	// Returns whom and what the player meets there: the neighbours and the fish.
	Text SitDown()
	{
		Text met;
		server.SetReceiver([&](const Json &message) {
			if(message.At("cmd").ToText() != "table_info")
				return;
			for(const Json &player : message.At("result").At("players").Items()) {
				if(player.At("uid").As<int64_t>() != Account::USER_ID)
					met += player.At("nm").ToText() + " " + player.At("chip").ToText() + " " + player.At("gLvNow").ToText() + ", ";
			}
			for(const Json &group : message.At("result").At("groups").Items())
				met += group.At("grpId").ToText() + " ";
		});

		table.SitDown(RoomKind::SHALLOW_BAY);
		Advance(1, 1);
		server.SetReceiver([](const Json &) {});
		return met;
	}

	void EnterRoom(int roomId) { server.Ask("game", "quick_start", {{"gameId", FISH_GAME}, {"roomId", roomId}}); }

	void Advance(double seconds, float frameSeconds = 0.1f)
	{
		for(double end = Time::RealTime() + seconds - frameSeconds / 2; Time::RealTime() < end; server.Update())
			Time::Advance(frameSeconds);
	}

	Sandbox server{"", [](const Json &) {}};
	TableServer &table;
};
}

TEST(TableVisit, EqualSeedsGiveEqualVisits)
{
	EXPECT_EQ(TableVisit(7).SitDown(), TableVisit(7).SitDown());
	set<Text> met;
	for(unsigned seed = 1; seed <= 20; ++seed)
		met.insert(TableVisit(seed).SitDown());
	TableVisit regular;
	for(int visit = 0; visit < 20; ++visit) {
		met.insert(regular.SitDown());
		regular.table.StandUp();
	}
	EXPECT_EQ(met.size(), 40u) << *met.begin();
}

TEST(TableVisit, SchoolsCoverEachOtherOnlyWhereTheyMeet)
{
	constexpr double AFTER_IT_HAS_LEFT = 100;
	const double same = FishTracks::Overlap("school_blue_1", 0, "school_blue_1", 0);
	EXPECT_GT(same, 10) << "all seconds of its way";
	EXPECT_LT(FishTracks::Overlap("school_blue_1", 0, "school_blue_2", 0), same / 2) << "another way";
	EXPECT_EQ(FishTracks::Overlap("school_blue_1", AFTER_IT_HAS_LEFT, "school_blue_1", 0), 0) << "it has left";
	EXPECT_EQ(FishTracks::Overlap("whale_1", 0, "school_blue_1", 5), FishTracks::Overlap("school_blue_1", 5, "whale_1", 0));
}

TEST(TableVisit, ANewPlayerCatchesHisFirstFishWithinTenShots)
{
	for(unsigned seed = 1; seed <= 10; ++seed) {
		TableVisit visit(seed);
		visit.SitDown();
		const int whale = visit.table.water.SendGroup("whale_1");
		int shots = 0;
		for(; shots < 100 && !visit.table.seats.StatsOf(OWN_SEAT).catches; ++shots)
			Shoot(visit.table, whale, CannonLevel::FIRST);
		EXPECT_LE(shots, 10);
	}
}

// A client that has missed a change of the clock gets the same fish again.
TEST(TableVisit, EachMinutesLookAtTheClockTellsOfTheFishThatSwimAlready)
{
	TableVisit visit;
	map<int, Text> announced;
	int looks = 0;

	visit.server.SetReceiver([&](const Json &message) {
		const Json result = message.At("result");
		if(!result || !result.Has("groups"))
			return;
		const bool isLook = result.At("action").ToText() == "fish_sync";
		looks += isLook;
		for(const Json &group : result.At("groups").Items()) {
			const int first = group.At(group.Has("fStartId") ? "fStartId" : "fishesStartId").As<int>();
			if(isLook)
				EXPECT_EQ(announced[first], group.At("grpId").ToText() + group.At("enT").ToText());
			announced[first] = group.At("grpId").ToText() + group.At("enT").ToText();
		}
	});

	visit.table.SitDown(RoomKind::SHALLOW_BAY);
	visit.Advance(130, 0.2f);
	EXPECT_EQ(looks, 2);
}

// The neighbours shoot at the boss, too, four times as often.
TEST(TableVisit, ABossFallsToThePlayerWhoFightsForItOrGetsAway)
{
	constexpr int VISITS = 40, ROUNDS = 500;
	int won = 0;
	for(unsigned seed = 1; seed <= VISITS; ++seed) {
		TableVisit visit(seed);
		TableServer &table = visit.table;
		visit.server.account.Set(Account::COINS, 1'000'000'000);
		visit.SitDown();

		const int boss = table.water.SendGroup("boss_hound");

		for(int i = 0; i < ROUNDS && table.water.KindOf(boss); ++i) {
			for(int seatId : {OWN_SEAT, 2, 3, 4, 2})
				Shoot(table, boss, CannonLevel::X100, seatId);
			// A beaten boss dies a moment later. The player gets it even if he leaves in between.
			if(table.IsDying(boss) && seed % 2)
				table.StandUp();
			visit.Advance(0.1);
		}

		for(int neighbour : {2, 3, 4})
			EXPECT_EQ(table.seats.StatsOf(neighbour).winsBySource["bosses"], 0) << neighbour;
		won += table.seats.StatsOf(OWN_SEAT).catches;
	}

	EXPECT_GT(won, VISITS / 2);
}

// The player needs time to read the result of a boss before the next boss or race.
TEST(TableVisit, GreatThingsComeOneAtATime)
{
	constexpr double READING_SECONDS = 10;
	constexpr int FRAMES = 12000;
	constexpr unsigned SEED = 3;
	for(int room : {RoomKind::CORAL_GARDEN, RoomKind::STORM_OCEAN}) {
		TableVisit visit(SEED);
		Sandbox &server = visit.server;
		Timetable::SetDay(server.account, server.Now(), 10);
		visit.EnterRoom(room);

		int bosses = 0, races = 0;
		double seenTime = -READING_SECONDS;
		bool hadBoss = false;

		server.SetReceiver([&](const Json &message) {
			if(message.At("cmd").ToText() != "cmptt_task" || message.At("result").At("action").ToText() != "ready")
				return;
			++races;
			EXPECT_GE(Time::RealTime(), seenTime + READING_SECONDS);
		});

		for(int i = 0; i < FRAMES; ++i) {
			visit.Advance(0.1);
			const bool hasBoss = visit.table.water.HasBoss();
			// The Sea Beast keeps to its schedule.
			if(hasBoss && !hadBoss && !server.Feature<SeaBeastHunt>().IsNear(0)) {
				++bosses;
				EXPECT_GE(Time::RealTime(), seenTime + READING_SECONDS) << bosses;
			}
			if(hasBoss)
				seenTime = Time::RealTime();
			hadBoss = hasBoss;
		}

		EXPECT_GT(bosses, 8);
		EXPECT_GT(races, 0);
	}
}

// Until its end no others come.
TEST(TableVisit, AFreezeEndsWhenAllThatItHeldIsCaught)
{
	constexpr int ROBOT_SEAT = 2;
	constexpr unsigned SEED = 3;
	for(bool isAllCaught : {false, true}) {
		TableVisit visit(SEED);
		visit.SitDown();
		visit.table.SetQuiet(true);

		const double start = Time::RealTime();
		double seconds = 0;
		visit.server.SetReceiver([&](const Json &message) {
			if(message.At("cmd").ToText() == "freeze_release")
				seconds = Time::RealTime() - start;
		});
		visit.server.Feature<TableSkills>().Use(ROBOT_SEAT, SkillId::FREEZE, SkillPayment::ITEM);
		if(isAllCaught)
			visit.table.water.Clear();
		visit.Advance(15);
		EXPECT_NEAR(seconds, isAllCaught ? 3 : 10, 0.5);
	}
}

// Holds for any random seed.
TEST(TableVisit, TheFirstBossAndTheFirstGoldenFishOfALifeAreWorthRemembering)
{
	constexpr int CANNON = CannonLevel::X100;
	for(unsigned seed = 1; seed <= 20; ++seed) {
		TableVisit visit(seed);
		TableServer &table = visit.table;
		Account &account = visit.server.account;
		account.ResetToFirstVisit();
		table.SetQuiet(true);
		visit.SitDown();
		table.EquipNewCannon(CANNON);
		auto lasers = [&] { return account.Count(Account::LASER1) + account.Count(Account::LASER2); };

		const int64_t before = lasers();
		table.ForceCatch(OWN_SEAT, table.water.SendGroup("gold_turtle_1"));
		EXPECT_EQ(lasers(), before + 1) << seed;
		EXPECT_EQ(account.Read(Saved::ARMED_CATCHES), 1) << "a laser is a weapon";

		const int boss = table.water.SendGroup("boss_crocodile");
		const vector<int> &multiples = FishFacts::Multiples(table.water.KindOf(boss));
		table.ForceCatch(OWN_SEAT, boss);
		EXPECT_GE(table.seats.StatsOf(OWN_SEAT).winsBySource["bosses"], multiples[multiples.size() / 2] * ConfigTables::WeaponCost(CANNON))
			<< seed;
	}
}

TEST(TableVisit, TheTreasureIsForWhoHasCaughtMostByTheEnd)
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
		TableVisit visit(SEED);
		visit.server.account.Write(TestSettings::SECONDS_TO_RACE, 1);
		visit.EnterRoom(RoomKind::SHALLOW_BAY);
		visit.table.SetQuiet(true);

		Json finish;
		visit.server.SetReceiver([&](const Json &message) {
			if(message.At("cmd").ToText() == "cmptt_task" && message.At("result").At("action").ToText() == "finish")
				finish = message.At("result");
		});
		visit.Advance(SECONDS_TO_RACE, 0.25f);
		for(auto [seat, kind] : caught)
			visit.server.Feature<TreasureRace>().CountCatch(seat, kind);
		for(int i = 0; i < RACE_SECONDS && !finish; ++i)
			visit.Advance(1, 0.25f);

		ASSERT_TRUE(finish);
		EXPECT_EQ(finish.At("reward").Size() > 0, winner > 0);
		if(winner)
			EXPECT_EQ(finish.At("ranks").At("1").At("uid").As<int64_t>(), visit.table.seats.UserIdOf(winner));
	}
}

// The player gets the summon at once, not only at the next table.
TEST(TableVisit, ACannonThatBringsASummonADayBringsItAtOnce)
{
	constexpr int CANNON = CannonLevel::X50000;
	TableVisit visit;
	Account &account = visit.server.account;
	account.Write(Saved::BEST_CANNON, CANNON - 1);
	visit.EnterRoom(RoomKind::SHALLOW_BAY);
	const int64_t before = account.Count(Account::SUMMON);
	for(int steps : {0, 1, 1}) {
		account.Write(Saved::BEST_CANNON, CANNON - 1 + steps);
		visit.server.Update();
		EXPECT_EQ(account.Count(Account::SUMMON), before + steps);
	}
}
