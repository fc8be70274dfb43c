/*
 * Plays the fish game against a sandbox server in the same process, with requests sent by the
 * tests in place of a client. Begin opens a fresh server, stocks the account and seats the player;
 * the tests then send requests, call the server's features directly and compare the account's
 * counts before and after. Messages come back through one callback, which counts those of the
 * command "message" and keeps the text of the latest. Skipped time outlives a server, so tests
 * that skip it note the start time first and set it back at the end.
 */
#include "CannonId.h"
#include "CatchChance.h"
#include "DateTime.h"
#include "FishKind.h"
#include "Me.h"
#include "SeaBeastHunt.h"
#include "ServerDay.h"
#include "Shots.h"
#include "SkillId.h"
#include "SpecialWeapons.h"
#include "Staging.h"
#include "TableMiniGames.h"
#include "Time.h"
#include "Timetable.h"

using namespace std;
using namespace Rivu;

namespace {
// The remainder of the time divided by this tells how long ago the last full or half hour was.
constexpr double HALF_AN_HOUR = DateTime::HOUR_SECONDS / 2;
// The hunt counts hits without asking which fish they met.
constexpr int ANY_FISH = 1;
// From the moment when the player sits down until he can hit a beast that is due at once.
constexpr double SECONDS_TO_HUNT = 23;
constexpr double HUNT_SECONDS = 100;
// Waited out before the second look at the account, so that a show still running would have paid
// by then.
constexpr double LONGEST_SHOW_SECONDS = 200;
// Eight o'clock on a day in 2030.
constexpr double MORNING = 21'990 * DateTime::DAY_SECONDS + 8 * DateTime::HOUR_SECONDS;

// Something that the player has won, and that is paid only after its show.
struct UnpaidWin {
	const char *name;
	// The item in which the win is paid.
	const char *itemName;
	// The least count of that item.
	int64_t minCount;
	// Runs on whichever server the fixture holds at the time of the call, so Begin must come
	// first.
	function<void()> win;
};

// The test unpacks the two members by position, so their order matters.
struct WayToLeave {
	const char *name;
	function<void()> leave;
};

// A sandbox without a client, and a player who leaves the table at the worst moment.
struct LeftAtTable : testing::Test {
	// One shot of it costs 100 coins, so the 5000 coins expected below are 50 times the stake.
	static constexpr int CANNON = CannonId::X100;
	static constexpr unsigned SEED = 1;

	// Adds the game's id to each request, replacing one that the caller may have set.
	void Ask(const char *cmd, const char *action, Json params = Json::Object())
	{
		params.Set("gameId", FISH_GAME);
		server->Ask(cmd, action, params);
	}

	void Skill(int skillId, const char *subAction, Json params = Json::Object())
	{
		params.Set("skillId", skillId);
		params.Set("subAction", subAction);
		Ask("table_call", "skill", params);
	}

	// The counter is cleared before the new server exists, so that messages from its very start
	// count too. The items are put into the account before the player sits down.
	void Begin()
	{
		messageCount = 0;
		server = New<Sandbox>("", [this](const Json &message) {
			if(message.At("cmd").ToText() != "message")
				return;
			++messageCount;
			cause = message.At("result").At("text").ToText();
		});

		server->Open<TableServer>(OWN_SEAT, SEED).SetQuiet(true);
		server->account.Set(Account::LASER2, 1);
		server->account.Set(Account::NBOMB, 1);
		server->account.Write(TableMiniGames::CARDS, 1);
		Ask("game", "quick_start");
	}

	void Advance(double seconds)
	{
		// Small steps with an update after each let things that are due in between happen in
		// order: 0.5 seconds make five updates.
		for(double gone = 0; gone < seconds; gone += 0.1) {
			Time::Advance(0.1f);
			server->Update();
		}
	}

	// Returns the number of the first fish.
	int Send(const char *track) { return server->Feature<TableServer>().water.SendGroup(track); }

	// Hands over the weapon directly instead of shooting at the crab, so no stake blurs the
	// comparison of coins.
	void WinBomb()
	{
		server->Feature<SpecialWeapons>().GiveBomb({.seatId = OWN_SEAT, .fishId = Send("special_1402_1"), .weaponId = CANNON});
	}

	void WinHammer()
	{
		server->Feature<SpecialWeapons>().GiveHammer({.seatId = OWN_SEAT, .fishId = Send("special_1403_1"), .weaponId = CANNON});
	}

	// Returns the number of the crab that has brought it.
	int WinDrill()
	{
		// The number is kept because the requests that fire the drill must name the crab that
		// brought it.
		const int crab = Send("special_1401_1");
		server->Feature<SpecialWeapons>().GiveDrill({.seatId = OWN_SEAT, .fishId = crab, .weaponId = CANNON});
		return crab;
	}

	// The shot comes before the hit, and the whale is sent only when the hit is put together, so
	// it is still in the water.
	void FireDrill()
	{
		const int crab = WinDrill();
		Skill(SkillId::DRILL, "drill_fire", {{"drill_fishId", crab}, {"loc", Json::Array({0, 0})}});
		Skill(SkillId::DRILL, "drill_hit", {{"drill_fishId", crab}, {"fId", Send("whale_1")}});
	}

	// The first request only arms the laser, the second makes it burn. Leaving between the two is
	// a case of its own.
	void FireLaser()
	{
		Skill(SkillId::LASER2, "use");
		Skill(SkillId::LASER2, "shot");
	}

	void OpenCards()
	{
		Ask("table_call2", "miniGame", {{"subAction", "start"}});
		Ask("table_call2", "miniGame", {{"subAction", "draw"}, {"loc", "1"}});
	}

	// A weapon that was armed but not fired has won nothing yet, so there the item itself is
	// expected back and not coins.
	vector<UnpaidWin> UnpaidWins()
	{
		// Checks that a hammer left unused for long is still owed to the player.
		auto waitWithHammer = [this] {
			WinHammer();
			Advance(120);
		};
		return {
			{.name = "bomb that ticks", .itemName = Account::COINS, .minCount = 5000, .win = [this] { WinBomb(); }},
			{.name = "hammer", .itemName = Account::COINS, .minCount = 5000, .win = [this] { WinHammer(); }},
			{.name = "hammer that has waited for two minutes", .itemName = Account::COINS, .minCount = 5000, .win = waitWithHammer},
			{.name = "drill in the barrel", .itemName = Account::COINS, .minCount = 5000, .win = [this] { WinDrill(); }},
			{.name = "drill on its way", .itemName = Account::COINS, .minCount = 5000, .win = [this] { FireDrill(); }},
			{.name = "laser that is armed", .itemName = Account::LASER2, .minCount = 1, .win = [this] { Skill(SkillId::LASER2, "use"); }},
			{.name = "laser that burns", .itemName = Account::COINS, .minCount = 5000, .win = [this] { FireLaser(); }},
			{.name = "bomb in hand", .itemName = Account::NBOMB, .minCount = 1, .win = [this] { Skill(SkillId::NBOMB, "use"); }},
			{.name = "cards that lie open", .itemName = Account::COINS, .minCount = 200, .win = [this] { OpenCards(); }},
		};
	}

	// Ends in the lobby: the login after leaving gives the server the occasion to show what is
	// still owed.
	void LeaveTable()
	{
		Ask("table_call", "leave");
		Ask("fish_benefits", "login");
	}

	// The account goes on with another server.
	void RestartServer()
	{
		// The new server gets the old one's callback, so messageCount runs on across the restart.
		// Only item counts and notes move over; the table and the features stay behind, so an
		// unpaid win survives only if the account knows of it.
		Obj<Sandbox> next = New<Sandbox>("", server->GetConnection().receive);
		for(const auto &[itemName, count] : server->account.ItemCounts())
			next->account.Set(itemName, count);
		next->account.notes = server->account.notes;
		server = next;
		Ask("fish_benefits", "login");
	}

	// Only the first way says goodbye to the table. The second asks for a new seat and the third
	// logs in while the old seat is still taken.
	vector<WayToLeave> WaysToLeave()
	{
		return {
			{.name = "leaves", .leave = [this] { LeaveTable(); }},
			{.name = "goes to another table", .leave = [this] { Ask("game", "quick_start"); }},
			{.name = "loses the line", .leave = [this] { Ask("fish_benefits", "login"); }},
			{.name = "loses the server, too", .leave = [this] { RestartServer(); }},
		};
	}

	// Begin and RestartServer replace it, so references to features must be fetched again
	// afterwards.
	Obj<Sandbox> server;
	int messageCount = 0;
	Text cause;
};
}

// Runs each of the nine wins with each of the four ways to leave, 36 runs in all, each on a fresh
// server.
TEST_F(LeftAtTable, AllWinsLeftBehindArePaidAndShownOnce)
{
	for(const UnpaidWin &unpaid : UnpaidWins()) {
		for(const auto &[way, leave] : WaysToLeave()) {
			SCOPED_TRACE(Text(unpaid.name) + ", who " + way);
			Begin();
			unpaid.win();
			Advance(0.5);

			// Read after the win and before leaving, so that an item already spent on arming
			// counts as gone: one laser, armed, leaves 0 here and must be 1 afterwards.
			const int64_t before = server->account.Count(unpaid.itemName);
			leave();
			Advance(0.5);
			const int64_t after = server->account.Count(unpaid.itemName);
			EXPECT_GE(after, before + unpaid.minCount);
			EXPECT_EQ(messageCount, 1);

			// A second login and a long wait give a forgotten show or a second settlement the
			// chance to pay again. Neither the count nor the number of messages may move.
			Ask("fish_benefits", "login");
			Advance(LONGEST_SHOW_SECONDS);
			EXPECT_EQ(server->account.Count(unpaid.itemName), after);
			EXPECT_EQ(messageCount, 1);
		}
	}
}

// The crab cost a shot of ten coins: a stronger cannon at the explosion must not raise the win.
TEST_F(LeftAtTable, LeftCrabsPayByTheShotThatCaughtThem)
{
	// Both rounds must keep the same bounds, with the cannon unchanged and with a far stronger one
	// chosen after the catch.
	for(bool isGrown : {false, true}) {
		Begin();
		int crab = Send("special_1402_1");
		server->Feature<SpecialWeapons>().GiveBomb({.seatId = OWN_SEAT, .fishId = crab, .weaponId = CannonId::FIRST});
		// With the crab gone from the water, the burst has to be priced by what was noted when the
		// bomb was given.
		server->Feature<TableServer>().water.Remove(crab);
		if(isGrown)
			server->Feature<TableServer>().ChangeCannon(CannonId::X900);

		// The fish of a group are numbered in sequence, so the first number is enough to name the
		// 40 that the burst claims.
		int first = Send("school_clown_1");
		Json fish = Json::Array();
		for(int i = 0; i < 40; ++i)
			fish.Append(first + i);

		const int64_t before = server->account.Coins();
		Skill(SkillId::SBOMB, "sbomb_burst", {{"loc", 0}, {"fIds", fish}});
		const int64_t won = server->account.Coins() - before;
		EXPECT_GT(won, 10);
		EXPECT_LE(won, 1000);
	}
}

TEST_F(LeftAtTable, ASlainBeastStaysSlain)
{
	constexpr double SECONDS_INTO_HUNT = 40;
	// Kept because the skip below would otherwise shift the clock for the tests that follow.
	const double opened = Sandbox::StartTime();

	Begin();
	Ask("table_call", "leave");
	// Goes to 40 seconds past the next half hour. At 8:10:00 the remainder is 600, so 1800 - 600 +
	// 40 = 1240 seconds are skipped, which leads to 8:30:40.
	Sandbox::SkipTime(HALF_AN_HOUR - fmod(server->Now(), HALF_AN_HOUR) + SECONDS_INTO_HUNT);
	server->account.Write(Staging::LUCK, 1);
	// Begin has silenced the table. This must be undone before the player sits down again, or no
	// beast would be there to slay.
	server->Feature<TableServer>().SetQuiet(false);

	auto isHunted = [&] { return server->Feature<SeaBeastHunt>().IsNear(1); };
	Ask("game", "quick_start");
	ASSERT_TRUE(isHunted());
	// The limit ends the loop even if the beast never falls; the assertion after it then fails.
	for(int blow = 0; blow < 100'000 && isHunted(); ++blow)
		server->Feature<SeaBeastHunt>().CountHit(OWN_SEAT, ANY_FISH, 10'000);
	ASSERT_FALSE(isHunted());

	// The player returns while the same hunt would still be on, and a new table must not bring the
	// beast back.
	Ask("table_call", "leave");
	Ask("game", "quick_start");
	EXPECT_FALSE(isHunted());

	Advance(0.5);
	EXPECT_EQ(messageCount, 1);
	EXPECT_EQ(cause, "string_beast_prize");
	Sandbox::SetStartTime(opened);
}

// The window shows the time in hours and minutes.
TEST_F(LeftAtTable, TheBeastComesAtItsAnnouncedTime)
{
	constexpr double SECONDS_AFTER_EIGHT = 217;
	const double opened = Sandbox::StartTime();
	Begin();
	// SkipTime takes a distance and not a moment, so the present time is subtracted. The clock
	// then shows 8:03:37.
	Sandbox::SkipTime(MORNING + SECONDS_AFTER_EIGHT - server->Now());
	// Comes after the skip, because the day is reckoned from the present time.
	Timetable::SetDay(server->account, server->Now(), 3);
	server->account.Write(Notes::BEST_CANNON, CannonId::X5000);
	server->Feature<TableServer>().SetQuiet(false);
	Ask("game", "quick_start");

	SeaBeastHunt &hunt = server->Feature<SeaBeastHunt>();
	const double said = stod(hunt.SeasonToJson().At("nextTs").ToText());
	EXPECT_LT(said, server->Now() + 500);
	// One second before the announced time the beast must still be away, and one second after it
	// must be near, which pins its arrival to that time.
	EXPECT_FALSE(hunt.IsNear(said - server->Now() - 1));
	EXPECT_TRUE(hunt.IsNear(said - server->Now() + 1));
	// Only a full minute can be shown exactly in hours and minutes.
	EXPECT_EQ(fmod(said, 60), 0);

	// Until the hunt is announced.
	constexpr double SECONDS_UNTIL_ANNOUNCED = 10;
	// Until the hunt has begun.
	constexpr double SECONDS_UNTIL_BEGUN = 30;

	// The hunt also comes for players who change tables or sit down during its announcement.
	for(double moment : {said, server->Now() + 3 * HALF_AN_HOUR - fmod(server->Now(), HALF_AN_HOUR)}) {
		// Both moments are worked out before the first skip. From 8:03:37, 217 seconds past the
		// half-hour mark, the second is 5400 - 217 seconds ahead, at 9:30:00. Ten seconds after
		// each, the player changes tables, and the hunt must still reach him.
		Sandbox::SkipTime(moment + SECONDS_UNTIL_ANNOUNCED - server->Now());
		server->Update();
		Ask("table_call", "leave");
		Ask("game", "quick_start");
		Advance(SECONDS_UNTIL_BEGUN);
		EXPECT_TRUE(hunt.IsNear(0));
		Ask("table_call", "leave");
		// Lets 150 seconds pass away from the table before the next moment is tried.
		Advance(5 * SECONDS_UNTIL_BEGUN);
	}
	Sandbox::SetStartTime(opened);
}

// At whatever minute the player sits down, hunts keep their distance, and each begins at the announced minute.
TEST_F(LeftAtTable, TheBeastLeavesTimeBetweenItsHunts)
{
	constexpr double MIN_PAUSE_SECONDS = 360, MAX_WAIT_SECONDS = 900;
	const double opened = Sandbox::StartTime();
	for(int minute = 0; minute < 30; ++minute) {
		Begin();
		// The seven seconds keep the start off the full minute: minute 12 gives 8:12:07.
		Sandbox::SkipTime(MORNING + minute * 60 + 7 - server->Now());
		Timetable::SetDay(server->account, server->Now(), 3);
		server->account.Write(Notes::BEST_CANNON, CannonId::X5000);
		server->Feature<TableServer>().SetQuiet(false);
		SeaBeastHunt &hunt = server->Feature<SeaBeastHunt>();

		// Fixes the time that the lobby announces, before the player sits down. The table must
		// then repeat it, unless the hunt is already on.
		hunt.OnVisitTimeAsked();
		const Text saidInLobby = hunt.SeasonToJson().At("nextTs").ToText();
		Ask("game", "quick_start");
		server->Update();
		EXPECT_TRUE(hunt.IsNear(0) || hunt.SeasonToJson().At("nextTs").ToText() == saidInLobby) << minute;

		const double began = server->Now();
		double last = 0;
		double said = stod(hunt.SeasonToJson().At("nextTs").ToText());
		EXPECT_TRUE(hunt.IsNear(0) || said < began + MAX_WAIT_SECONDS) << minute;
		// A hunt that is running when the player sits down is not taken for a beginning.
		bool wasHere = hunt.IsNear(0);

		while(server->Now() < began + DateTime::HOUR_SECONDS) {
			Time::Advance(1);
			server->Update();
			const bool isHere = hunt.IsNear(0);
			if(isHere && !wasHere) {
				// A time announced before he sat down cannot be kept to the second, so then his
				// arrival counts. The tolerance of 2 covers the steps of one second.
				EXPECT_NEAR(server->Now(), max(said, began), 2) << minute;
				EXPECT_GT(server->Now(), last + MIN_PAUSE_SECONDS) << minute;
			}
			// While the beast is here, this moves on with the clock, so the pause is measured from
			// the end of one hunt to the start of the next. The announced time is read only
			// between hunts and thus still names the one that is beginning.
			if(isHere)
				last = server->Now();
			else
				said = stod(hunt.SeasonToJson().At("nextTs").ToText());
			wasHere = isHere;
		}

		// Without a single hunt in the hour, the checks in the loop would pass unnoticed.
		EXPECT_GT(last, 0) << minute;
	}
	Sandbox::SetStartTime(opened);
}

// The hits come from a few shots, or from laser and bomb cards alone.
TEST_F(LeftAtTable, AllWeaponsCountAgainstTheBeast)
{
	struct {
		const char *what;
		// Zero in the second field means that no card is played.
		int shots, laser;
	} cases[] = {
		{"one shot", 1, 0},
		{"a handful", 7, 0},
		{"a laser", 0, SkillId::LASER2},
		{"a bomb", 0, SkillId::NBOMB},
	};
	for(auto [what, shots, laser] : cases) {
		SCOPED_TRACE(what);
		constexpr int SHOT = CannonId::X5000;

		Begin();
		// Begin has already seated the player, so these notes take effect at the table that the
		// next request opens.
		server->account.Write(Staging::SECONDS_TO_BEAST, 1);
		server->account.Write(Notes::BEST_CANNON, SHOT);
		server->account.Write(Notes::LAST_CANNON, SHOT);
		Ask("game", "quick_start");
		Advance(SECONDS_TO_HUNT);
		TableServer &table = server->Feature<TableServer>();
		// Tries the fish numbers from 1 upwards until one belongs to the beast, and gives up at
		// 1000.
		int beast = 0;
		while(table.water.KindOf(++beast) != FishKind::SEA_BEAST)
			ASSERT_LT(beast, 1000);

		const int64_t before = server->account.Coins();
		for(int i = 0; i < shots; ++i)
			Shoot(table, beast, SHOT);
		if(laser) {
			Skill(laser, "use");
			Skill(laser, "shot");
			// The bomb reports its hit by another action than the laser, but with the same
			// parameters.
			Skill(laser, laser == SkillId::NBOMB ? "explode" : "penetrate", {{"fId", beast}, {"catched", Json::Array({beast})}});
		}

		Advance(HUNT_SECONDS);
		const Json hunts = server->Feature<SeaBeastHunt>().Ranks(DateTime::Utc(server->Now()).Format("yyyyMMdd"));
		// Stays 0 when the ranks of the day's last hunt do not list the player, and the check
		// below then fails.
		int64_t damage = 0;
		for(const Json &hunter : hunts.Members().At(hunts.Size() - 1).value.At("rank").Items()) {
			if(hunter.At("userId").As<int64_t>() == Account::USER_ID)
				damage = hunter.At("damage").As<int64_t>();
		}
		EXPECT_GT(damage, 0);

		server->Feature<SeaBeastHunt>().ClaimReward();
		// The stakes have lowered the balance, so they are added back to get the bare reward. For
		// the cards they are 0. At a damage of 1000, more than 750 coins must have come in.
		const int64_t staked = shots * ConfigTables::WeaponCost(SHOT);
		EXPECT_GT(server->account.Coins() - before + staked, damage * 3 / 4);
	}
}

// The player closes the game, or the game crashes.
TEST_F(LeftAtTable, ALostConnectionCostsNoRewardOfAHunt)
{
	Begin();
	server->account.Write(Staging::SECONDS_TO_BEAST, 1);
	Ask("game", "quick_start");

	Advance(SECONDS_TO_HUNT);
	server->Feature<SeaBeastHunt>().CountHit(OWN_SEAT, ANY_FISH, 100'000);
	// Taken after the hit and before any reward, as a lost connection would leave them.
	const Json notes = server->account.notes;

	Begin();
	const int64_t before = server->account.Coins();
	server->account.notes = notes;

	// The second visit must change nothing: the balance is still compared with the one before the
	// first, and the message count stays at 1.
	for(int visit = 0; visit < 2; ++visit) {
		Ask("game", "quick_start");
		Advance(0.5);
		EXPECT_EQ(messageCount, 1);
		EXPECT_EQ(cause, "string_beast_prize");
		EXPECT_NEAR(double(server->account.Coins() - before), 43'000, 9000);
	}
}

// Time counts at tables and in the lobby.
TEST_F(LeftAtTable, AllMinutesCountThatHeIsHere)
{
	Begin();
	constexpr int VISITS = 10;
	constexpr double VISIT_SECONDS = 45;
	for(int visit = 0; visit < VISITS; ++visit) {
		// Visits 0, 3, 6 and 9 are spent in the lobby. All ten make 7.5 minutes; the six at tables
		// alone would make 4.5 and fail.
		if(visit % 3)
			Ask("game", "quick_start");
		else
			Ask("table_call", "leave");
		Advance(VISIT_SECONDS);
	}
	EXPECT_NEAR(double(ServerDay::TaskProgress(server->account, server->Now(), ServerDay::MINUTES)), VISITS * VISIT_SECONDS / 60, 1);
}

// Three bullets cost 300. The one that meets a removed whale brings back 100, and leaving the
// table brings back 200 for the two still in flight.
TEST_F(LeftAtTable, AShotAtWhatIsGoneCostsNothing)
{
	Begin();
	TableServer &table = server->Feature<TableServer>();
	int whale = Send("whale_1");
	const int64_t before = server->account.Coins();
	constexpr int FIRST_BULLET = 1, LAST_BULLET = 3;
	for(int bullet = FIRST_BULLET; bullet <= LAST_BULLET; ++bullet)
		table.Fire(OWN_SEAT, CannonId::X100, {}, bullet);
	EXPECT_EQ(server->account.Coins(), before - 300);

	table.water.Remove(whale);
	table.OnBulletHit(OWN_SEAT, FIRST_BULLET, whale, {});
	EXPECT_EQ(server->account.Coins(), before - 200);
	Ask("table_call", "leave");
	EXPECT_EQ(server->account.Coins(), before) << "nor those that were still flying";
}

// Fury fires twice the bullets at twice the price. A catch chance above 1 raises the payout.
TEST_F(LeftAtTable, FuryPaysForEachOfItsBullets)
{
	Begin();
	TableServer &table = server->Feature<TableServer>();
	// Four bullets at 10 coins make each shot cost 40.
	table.seats.At(OWN_SEAT).bulletsPerShot = 4;

	int64_t staked = 0;
	const int64_t before = server->account.Coins();
	constexpr int SHOTS = 600, BULLET = 1;
	for(int i = 0; i < SHOTS; ++i) {
		const int64_t had = server->account.Coins();
		table.Fire(OWN_SEAT, CannonId::FIRST, {}, BULLET);
		// Measured around the firing alone, so that a payout for the hit cannot hide part of the
		// stake.
		staked += had - server->account.Coins();
		table.OnBulletHit(OWN_SEAT, BULLET, Send("school_clown_1"), {});
	}

	EXPECT_EQ(staked, SHOTS * 40);
	// Adding the stakes to the change in balance gives the payouts: a loss of 1200 on stakes of
	// 24000 means 22800 / 24000 = 0.95.
	const double back = double(server->account.Coins() - before + staked) / double(staked);
	EXPECT_NEAR(back, CatchChance::Calculate(1, 1, double(ConfigTables::WeaponCost(CannonId::FIRST))), 0.2);

	// 25 coins pay for two bullets of the four, and 5 remain.
	server->account.Set(Account::COINS, 25);
	table.Fire(OWN_SEAT, CannonId::FIRST, {}, BULLET);
	EXPECT_EQ(server->account.Coins(), 5) << "as many as he can pay";
}

// The strongest cannon brings the most.
TEST_F(LeftAtTable, ALaserBringsWhatItsTextPromises)
{
	int64_t last = 0;
	// Must run from weak to strong, since each win is compared with the one before.
	for(int cannon : {CannonId::X100, CannonId::X1000, CannonId::LAST_OF_EXTENDED_FORGE}) {
		Begin();
		server->account.Write(Notes::BEST_CANNON, cannon);
		server->account.Set(Account::LASER1, 1);

		Skill(SkillId::LASER1, "use");
		Skill(SkillId::LASER1, "shot");
		const int64_t before = server->account.Coins();
		// Eight schools with twelve hits each make 96 hits for one laser.
		for(int school = 0; school < 8; ++school) {
			const int first = Send("school_puffer_1");
			for(int i = 0; i < 12; ++i)
				Skill(SkillId::LASER1, "penetrate", {{"fId", first + i}});
		}

		const int64_t won = server->account.Coins() - before;
		EXPECT_GT(won, last);
		EXPECT_LE(won, 1'500'000);
		last = won;
	}
	// Here it holds the win of the strongest cannon, which thus has to lie between 1 and 1.5
	// million.
	EXPECT_GT(last, 1'000'000);
}
