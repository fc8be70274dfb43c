#include "TableWithoutClient.h"
#include "client/core/CannonLevel.h"
#include "client/core/FishKind.h"
#include "client/core/SkillId.h"
#include "engine/core/DateTime.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/table/PastBeastHunts.h"
#include "sandbox/table/SeaBeastHunt.h"
#include "sandbox/table/SeaBeastReward.h"
#include "tests/stage/TimeZone.h"

using namespace std;
using namespace Rivu;

namespace {
constexpr double HALF_AN_HOUR = DateTime::HOUR_SECONDS / 2;
// The hunt counts hits without asking which fish they met.
constexpr int ANY_FISH = 1;
// From the moment when the player sits down until a shot can hit a beast that is due at once.
constexpr double SECONDS_TO_HUNT = 23;
constexpr double HUNT_SECONDS = 100;
// Eight o'clock on a day in 2030.
constexpr double MORNING = 21'990 * DateTime::DAY_SECONDS + 8 * DateTime::HOUR_SECONDS;
}

struct SeaBeastTest : TableWithoutClient {
	SeaBeastHunt &Hunt() { return server->Feature<SeaBeastHunt>(); }
	// When the next hunt begins, as the player is told.
	double AnnouncedTime() { return stod(Hunt().SeasonToJson().At("nextTs").ToText()); }

	// Begins so many seconds after eight o'clock, on a day with hunts, with a cannon for all rooms.
	void BeginInTheMorning(double secondsAfterEight)
	{
		Begin();
		Sandbox::SkipTime(MORNING + secondsAfterEight - server->Now());
		Timetable::SetDay(server->account, server->Now(), 3);
		server->account.Write(Saved::BEST_CANNON, CannonLevel::X5000);
		Table().SetQuiet(false);
	}

	// Sits down at a table to which the beast comes at once.
	void SitDownToHunt()
	{
		server->account.Write(TestSettings::SECONDS_TO_BEAST, 1);
		Ask("game", "quick_start");
		Advance(SECONDS_TO_HUNT);
	}

	// What the player has done to the beast of the last hunt.
	int64_t Damage() const
	{
		const Json hunts = PastBeastHunts::RankingsOf(server->account, server->Now(), DateTime::Utc(server->Now()).Format("yyyyMMdd"));
		int64_t damage = 0;
		for(const Json &hunter : hunts.Members().At(hunts.Size() - 1).value.At("rank").Items()) {
			if(hunter.At("userId").As<int64_t>() == Account::USER_ID)
				damage = hunter.At("damage").As<int64_t>();
		}
		return damage;
	}
};

TEST_F(SeaBeastTest, ASlainBeastStaysSlain)
{
	constexpr double SECONDS_INTO_HUNT = 40;

	Begin();
	Ask("table_call", "leave");
	Sandbox::SkipTime(HALF_AN_HOUR - fmod(server->Now(), HALF_AN_HOUR) + SECONDS_INTO_HUNT);
	server->account.Write(TestSettings::LUCK, 1);
	Table().SetQuiet(false);

	auto isHunted = [&] { return Hunt().IsNear(1); };
	Ask("game", "quick_start");
	ASSERT_TRUE(isHunted());
	for(int blow = 0; blow < 100'000 && isHunted(); ++blow)
		Hunt().CountHit(OWN_SEAT, ANY_FISH, 10'000);
	ASSERT_FALSE(isHunted());

	Ask("table_call", "leave");
	Ask("game", "quick_start");
	EXPECT_FALSE(isHunted());

	Advance(0.5);
	EXPECT_EQ(Mails(), vector<Text>{"string_beast_prize"});
}

// The window shows the time in hours and minutes.
TEST_F(SeaBeastTest, TheBeastComesAtItsAnnouncedMinute)
{
	constexpr double MAX_WAIT_SECONDS = 500;
	BeginInTheMorning(217);
	Ask("game", "quick_start");
	const double announced = AnnouncedTime();
	EXPECT_LT(announced, server->Now() + MAX_WAIT_SECONDS);
	EXPECT_FALSE(Hunt().IsNear(announced - server->Now() - 1));
	EXPECT_TRUE(Hunt().IsNear(announced - server->Now() + 1));
	EXPECT_EQ(fmod(announced, 60), 0);
}

TEST_F(SeaBeastTest, TheBeastAlsoComesForWhoChangesTablesDuringItsAnnouncement)
{
	constexpr double SECONDS_INTO_ANNOUNCEMENT = 10, SECONDS_UNTIL_BEGUN = 30;
	BeginInTheMorning(217);
	Ask("game", "quick_start");
	Sandbox::SkipTime(AnnouncedTime() + SECONDS_INTO_ANNOUNCEMENT - server->Now());
	server->Update();
	Ask("table_call", "leave");
	Ask("game", "quick_start");
	Advance(SECONDS_UNTIL_BEGUN);
	EXPECT_TRUE(Hunt().IsNear(0));
}

// At whatever minute the player sits down, hunts keep their distance, and each begins at the announced minute.
TEST_F(SeaBeastTest, TheBeastLeavesTimeBetweenItsHunts)
{
	constexpr double MIN_PAUSE_SECONDS = 360, MAX_WAIT_SECONDS = 900;
	for(int minute = 0; minute < 30; ++minute) {
		SCOPED_TRACE(minute);
		BeginInTheMorning(minute * 60 + 7);
		Hunt().OnVisitTimeAsked();
		const double announcedInLobby = AnnouncedTime();
		Ask("game", "quick_start");
		server->Update();
		EXPECT_TRUE(Hunt().IsNear(0) || AnnouncedTime() == announcedInLobby);

		const double startTime = server->Now();
		double announced = AnnouncedTime();
		EXPECT_TRUE(Hunt().IsNear(0) || announced < startTime + MAX_WAIT_SECONDS);
		// When the beast was last there.
		double lastSeen = 0;
		bool wasHere = Hunt().IsNear(0);

		while(server->Now() < startTime + DateTime::HOUR_SECONDS) {
			Time::Advance(1);
			server->Update();
			const bool isHere = Hunt().IsNear(0);
			if(isHere && !wasHere) {
				EXPECT_NEAR(server->Now(), max(announced, startTime), 2);
				EXPECT_GT(server->Now(), lastSeen + MIN_PAUSE_SECONDS);
			}
			if(isHere)
				lastSeen = server->Now();
			else
				announced = AnnouncedTime();
			wasHere = isHere;
		}
		EXPECT_GT(lastSeen, 0);
	}
}

// The hits come from a few shots, or from laser and bomb cards alone.
TEST_F(SeaBeastTest, AllWeaponsCountAgainstTheBeast)
{
	struct {
		const char *what;
		int shots, laser;
	} cases[] = {
		{"one shot", 1, 0},
		{"a handful", 7, 0},
		{"a laser", 0, SkillId::LASER2},
		{"a bomb", 0, SkillId::NBOMB},
	};
	for(auto [what, shots, laser] : cases) {
		SCOPED_TRACE(what);
		constexpr int CANNON = CannonLevel::X5000;

		Begin();
		server->account.Write(Saved::BEST_CANNON, CANNON);
		server->account.Write(Saved::LAST_CANNON, CANNON);
		SitDownToHunt();
		TableServer &table = Table();
		int beast = 0;
		while(table.fishes.KindOf(++beast) != FishKind::SEA_BEAST)
			ASSERT_LT(beast, 1000);

		const int64_t before = server->account.Coins();
		for(int i = 0; i < shots; ++i)
			Shoot(table, beast, CANNON);
		if(laser) {
			Skill(laser, "use");
			Skill(laser, "shot");
			Skill(laser, laser == SkillId::NBOMB ? "explode" : "penetrate", {{"fId", beast}, {"catched", Json::Array({beast})}});
		}

		Advance(HUNT_SECONDS);
		const int64_t damage = Damage();
		EXPECT_GT(damage, 0);

		SeaBeastReward::Claim(server->account);
		const int64_t staked = shots * ConfigTables::WeaponCost(CANNON);
		EXPECT_GT(server->account.Coins() - before + staked, damage * 3 / 4);
	}
}

// The player closes the game, or the game crashes.
TEST_F(SeaBeastTest, ALostConnectionCostsNoRewardOfAHunt)
{
	Begin();
	SitDownToHunt();
	Hunt().CountHit(OWN_SEAT, ANY_FISH, 100'000);
	const Json values = server->account.SavedValues();

	Begin();
	const int64_t before = server->account.Coins();
	server->account.ReplaceSavedValues(values);

	for(int visit = 0; visit < 2; ++visit) {
		Ask("game", "quick_start");
		Advance(0.5);
		EXPECT_EQ(Mails(), vector<Text>{"string_beast_prize"});
		EXPECT_NEAR(double(server->account.Coins() - before), 43'000, 9000);
	}
}

// A hunt that is almost over does not go on for the player who comes back to it.
TEST_F(SeaBeastTest, ReturningAtTheVeryEndCostsNoReward)
{
	constexpr double SECONDS_AWAY = 80;
	Begin();
	SitDownToHunt();
	server->account.Remove(TestSettings::SECONDS_TO_BEAST);
	Hunt().CountHit(OWN_SEAT, ANY_FISH, 100'000);

	Ask("table_call", "leave");
	Advance(SECONDS_AWAY);
	EXPECT_EQ(Mails().size(), 0u) << "the others still hunt";
	Ask("game", "quick_start");
	Advance(HUNT_SECONDS);
	EXPECT_EQ(Mails(), vector<Text>{"string_beast_prize"});
}

TEST_F(SeaBeastTest, APlayerWhoLeavesBeforeTheHuntIsToldOfALaterOne)
{
	Begin();
	server->account.Write(TestSettings::SECONDS_TO_BEAST, 1);
	Ask("game", "quick_start");
	Advance(2);
	Ask("table_call", "leave");
	Advance(HUNT_SECONDS);
	EXPECT_GT(AnnouncedTime(), server->Now());
}

// The server's days are those of UTC, wherever the player is.
TEST_F(SeaBeastTest, TheRankingIsThatOfTheDayThatIsAskedFor)
{
	const TimeZone nineHoursAhead("EAST-9");
	StartServer();
	const double yesterday = server->Now() - double(ServerDay::DAY_SECONDS);
	const Json hunts = PastBeastHunts::RankingsOf(server->account, server->Now(), DateTime::Utc(yesterday).Format("yyyyMMdd"));
	EXPECT_GT(hunts.Size(), 0);
	for(const auto &[huntTime, ranking] : hunts.Members())
		EXPECT_EQ(ServerDay::DayNumber(stod(huntTime)), ServerDay::DayNumber(yesterday)) << huntTime;
}

// Players' accounts have the rankings in this form.
TEST_F(SeaBeastTest, OthersStayInTheRankingOfASavedHunt)
{
	StartServer();
	const int64_t visitTime = int64_t(server->Now()) - ServerDay::DAY_SECONDS;
	Json hunts = Json::Object();
	hunts.Set(to_string(visitTime), Json::Parse(R"({
		"lastBlow": {"userId": 20031, "profile": {"name": "Mia", "vip": 3}, "prizes": [{"icon": "icon_gold", "desc": "500", "coins": 500}]},
		"hunters": [{"userId": 20031, "profile": {"name": "Mia", "vip": 3}, "damage": 900}]})"));
	server->account.Write(SavedValue<Json>{"beastHunts"}, hunts);

	const Json days = PastBeastHunts::RankingsOf(server->account, server->Now(), DateTime::Utc(double(visitTime)).Format("yyyyMMdd"));
	const Json ranking = days.At(to_string(visitTime));
	EXPECT_EQ(ranking.At("catchUserName").ToText(), "Mia");
	EXPECT_EQ(ranking.At("rewards").At(0).At("coins").As<int>(), 500);
	const Json hunter = ranking.At("rank").At(0);
	EXPECT_EQ(hunter.At("userName").ToText(), "Mia");
	EXPECT_EQ(hunter.At("vip_level").As<int>(), 3);
	EXPECT_EQ(hunter.At("damage").As<int64_t>(), 900);
}
