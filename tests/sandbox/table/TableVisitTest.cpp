/*
 * Plays visits to a table and checks what the player meets there: neighbours, fish, bosses and
 * races. Most tests repeat a visit with a row of seeds, since a rule has to hold whatever chance
 * brings. SitDown clears the messages and runs a single frame, so that Met describes that visit
 * alone. Longer tests move the clock in small steps and compare times or catches on the way.
 * StartServer replaces the server, so references to its table or account must be taken after it.
 */
#include "TableWithoutClient.h"
#include "client/core/CannonLevel.h"
#include "client/core/RoomKind.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/FishFacts.h"
#include "sandbox/table/SeaBeastHunt.h"

using namespace std;
using namespace Rivu;

struct TableVisitTest : TableWithoutClient {
	void SitDown()
	{
		messages.clear();
		Table().SitDown(RoomKind::SHALLOW_BAY);
		Advance(1, 1);
	}

	// Whom and what the player has met there: the neighbours and the fish.
	Text Met() const
	{
		// Neighbours give their name, coins and level, and each fish group its id. The player is
		// left out, so two visits are equal only if the table itself is.
		Text met;
		for(const Message &message : messages) {
			if(message.cmd != "table_info")
				continue;
			for(const Json &player : message.result.At("players").Items()) {
				if(player.At("uid").As<int64_t>() != Account::USER_ID)
					met += player.At("nm").ToText() + " " + player.At("chip").ToText() + " " + player.At("gLvNow").ToText() + ", ";
			}
			for(const Json &group : message.result.At("groups").Items())
				met += group.At("grpId").ToText() + " ";
		}
		return met;
	}
};

TEST_F(TableVisitTest, EqualSeedsGiveEqualVisits)
{
	auto visit = [this](unsigned seed) {
		StartServer(seed);
		SitDown();
		return Met();
	};

	EXPECT_EQ(visit(7), visit(7));
	set<Text> met;
	// The set gets one text from each of 20 seeds and 20 more from visits to a single server
	// without a given seed. Its size is 40 only if no two are alike.
	for(unsigned seed = 1; seed <= 20; ++seed)
		met.insert(visit(seed));
	StartServer();
	for(int table = 0; table < 20; ++table) {
		SitDown();
		met.insert(Met());
		// The visit has to end before the next turn sits down again.
		Table().EndVisit();
	}
	EXPECT_EQ(met.size(), 40u) << *met.begin();
}

TEST_F(TableVisitTest, ANewPlayerCatchesTheFirstFishWithinTenShots)
{
	for(unsigned seed = 1; seed <= 10; ++seed) {
		StartServer(seed);
		SitDown();
		const int whale = Send("whale_1");
		int shots = 0;
		// The limit of 100 only ends the loop if nothing is caught. The shot that catches is
		// counted, too, so a catch at the tenth shot leaves 10.
		for(; shots < 100 && !Table().seats.StatsOf(OWN_SEAT).catches; ++shots)
			Shoot(Table(), whale, CannonLevel::FIRST);
		EXPECT_LE(shots, 10);
	}
}

// A client that has missed a change of the clock gets the same fish again.
TEST_F(TableVisitTest, EachMinutesLookAtTheClockTellsOfTheFishThatSwimAlready)
{
	StartServer();
	// A neighbour's freeze would delay the fish.
	server->account.Write(TestSettings::CALM, true);
	Table().SitDown(RoomKind::SHALLOW_BAY);
	Advance(130, 0.2f);

	// From the number of a group's first fish to its id and entry time, as last told.
	map<int, Text> announced;
	int looks = 0;
	for(const Message &message : messages) {
		if(!message.result || !message.result.Has("groups"))
			continue;
		const bool isLook = message.result.At("action").ToText() == "fish_sync";
		looks += isLook;
		for(const Json &group : message.result.At("groups").Items()) {
			// The number comes under one of two names, depending on the message.
			const int first = group.At(group.Has("fStartId") ? "fStartId" : "fishesStartId").As<int>();
			// A group that was never announced has an empty text here, so a look that tells of
			// unknown fish fails as well.
			if(isLook)
				EXPECT_EQ(announced[first], group.At("grpId").ToText() + group.At("enT").ToText());
			announced[first] = group.At("grpId").ToText() + group.At("enT").ToText();
		}
	}
	// Two full minutes fit into 130 seconds. Without this check the test would also pass if no
	// look ever came.
	EXPECT_EQ(looks, 2);
}

// The neighbours shoot at the boss, too, four times as often.
TEST_F(TableVisitTest, ABossFallsToThePlayerWhoFightsForItOrGetsAway)
{
	constexpr int VISITS = 40, ROUNDS = 500;
	int won = 0;
	for(unsigned seed = 1; seed <= VISITS; ++seed) {
		StartServer(seed);
		TableServer &table = Table();
		// Enough for all rounds: 500 shots at 100 coins take 50,000, so the player never stops for
		// want of coins.
		server->account.Set(CurrencyId::COINS, 1'000'000'000);
		SitDown();
		const int boss = Send("boss_hound");

		for(int i = 0; i < ROUNDS && table.fishes.KindOf(boss); ++i) {
			// One of five shots is the player's; seat 2 fires twice to make four for the
			// neighbours.
			for(int seatId : {OWN_SEAT, 2, 3, 4, 2})
				Shoot(table, boss, CannonLevel::X100, seatId);
			// A beaten boss dies a moment later. The player gets it also after leaving in between.
			if(table.IsDying(boss) && seed % 2)
				table.EndVisit();
			Advance(0.1);
		}

		for(int neighbour : {2, 3, 4})
			EXPECT_EQ(table.seats.StatsOf(neighbour).winsBySource["bosses"], 0) << neighbour;
		// At most one boss a visit can add to this, and more than 20 of the 40 must fall to the
		// player.
		won += table.seats.StatsOf(OWN_SEAT).catches;
	}

	EXPECT_GT(won, VISITS / 2);
}

// The player needs time to read the result of a boss before the next boss or race.
TEST_F(TableVisitTest, GreatThingsComeOneAtATime)
{
	constexpr double READING_SECONDS = 10;
	constexpr int FRAMES = 12000;
	constexpr unsigned SEED = 3;
	for(int room : {RoomKind::CORAL_GARDEN, RoomKind::STORM_OCEAN}) {
		StartServer(SEED);
		// The Sea Beast comes by the clock, and leaves less room for races at other minutes.
		Sandbox::SkipTime(double(ServerDay::EndOfDay(server->Now())) + 10 * DateTime::HOUR_SECONDS - server->Now());
		Timetable::SetDay(server->account, server->Now(), 10);
		Ask("game", "quick_start", {{"roomId", room}});

		int bosses = 0, races = 0;
		// Lets a boss or race at time 0 pass, as nothing has been seen before it.
		double seenTime = -READING_SECONDS;
		bool hadBoss = false;
		// 12,000 frames of 0.1 seconds are 20 minutes.
		for(int i = 0; i < FRAMES; ++i) {
			// Emptied before each frame, so that a race is counted once.
			messages.clear();
			Advance(0.1);
			for(const Message &message : messages) {
				if(message.Is("cmptt_task", "ready")) {
					++races;
					EXPECT_GE(message.time, seenTime + READING_SECONDS);
				}
			}

			const bool hasBoss = Table().fishes.HasBoss();
			// The Sea Beast keeps to its schedule.
			if(hasBoss && !hadBoss && !server->Feature<SeaBeastHunt>().IsNear(0)) {
				++bosses;
				EXPECT_GE(Time::RealTime(), seenTime + READING_SECONDS) << bosses;
			}
			// Has to come after the comparison, or a new boss would be measured against itself. It
			// moves on as long as a boss is there, so the pause counts from its end: last seen at
			// 300, the next may come at 310.
			if(hasBoss)
				seenTime = Time::RealTime();
			hadBoss = hasBoss;
		}

		EXPECT_GT(bosses, 8);
		EXPECT_GT(races, 0);
	}
}

// Holds for any random seed.
TEST_F(TableVisitTest, TheFirstBossAndTheFirstGoldenFishOfALifeAreWorthRemembering)
{
	constexpr int CANNON = CannonLevel::X100;
	for(unsigned seed = 1; seed <= 20; ++seed) {
		StartServer(seed);
		TableServer &table = Table();
		Account &account = server->account;
		// Before sitting down, so that the visit already starts as the first of a life.
		account.ResetToFirstVisit();
		table.SetQuiet(true);
		SitDown();
		table.EquipNewCannon(CANNON);
		// Either kind of laser will do, so both are counted together.
		auto lasers = [&] { return account.Count(ItemId::LASER1) + account.Count(ItemId::LASER2); };

		const int64_t before = lasers();
		table.ForceCatch(OWN_SEAT, Send("gold_turtle_1"));
		EXPECT_EQ(lasers(), before + 1) << seed;
		EXPECT_EQ(account.Read(Saved::ARMED_CATCHES), 1) << "a laser is a weapon";

		const int boss = Send("boss_crocodile");
		// Looked up while the boss still swims: once it is caught, its number no longer gives its
		// kind.
		const SharedList<int> &multiples = FishFacts::Multiples(table.fishes.KindOf(boss));
		table.ForceCatch(OWN_SEAT, boss);
		// At least the middle entry of the list, times the price of a shot. With five multiples,
		// Size() / 2 is 2, the third of them.
		EXPECT_GE(table.seats.StatsOf(OWN_SEAT).winsBySource["bosses"],
			multiples.At(multiples.Size() / 2) * ConfigTables::WeaponCost(CANNON))
			<< seed;
	}
}
