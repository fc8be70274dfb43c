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
// From the moment when the player sits down until he can hit a beast that is due at once.
constexpr double SECONDS_TO_HUNT = 23;
constexpr double HUNT_SECONDS = 100;
// Eight o'clock on a day in 2030.
constexpr double MORNING = 21'990 * DateTime::DAY_SECONDS + 8 * DateTime::HOUR_SECONDS;
}

struct SeaBeastTest : TableWithoutClient {};

TEST_F(SeaBeastTest, ASlainBeastStaysSlain)
{
	constexpr double SECONDS_INTO_HUNT = 40;

	Begin();
	Ask("table_call", "leave");
	Sandbox::SkipTime(HALF_AN_HOUR - fmod(server->Now(), HALF_AN_HOUR) + SECONDS_INTO_HUNT);
	server->account.Write(TestSettings::LUCK, 1);
	Table().SetQuiet(false);

	auto isHunted = [&] { return server->Feature<SeaBeastHunt>().IsNear(1); };
	Ask("game", "quick_start");
	ASSERT_TRUE(isHunted());
	for(int blow = 0; blow < 100'000 && isHunted(); ++blow)
		server->Feature<SeaBeastHunt>().CountHit(OWN_SEAT, ANY_FISH, 10'000);
	ASSERT_FALSE(isHunted());

	Ask("table_call", "leave");
	Ask("game", "quick_start");
	EXPECT_FALSE(isHunted());

	Advance(0.5);
	EXPECT_EQ(Mails(), vector<Text>{"string_beast_prize"});
}

// The window shows the time in hours and minutes.
TEST_F(SeaBeastTest, TheBeastComesAtItsAnnouncedTime)
{
	constexpr double SECONDS_AFTER_EIGHT = 217;
	Begin();
	Sandbox::SkipTime(MORNING + SECONDS_AFTER_EIGHT - server->Now());
	Timetable::SetDay(server->account, server->Now(), 3);
	server->account.Write(Saved::BEST_CANNON, CannonLevel::X5000);
	Table().SetQuiet(false);
	Ask("game", "quick_start");

	SeaBeastHunt &hunt = server->Feature<SeaBeastHunt>();
	const double said = stod(hunt.SeasonToJson().At("nextTs").ToText());
	EXPECT_LT(said, server->Now() + 500);
	EXPECT_FALSE(hunt.IsNear(said - server->Now() - 1));
	EXPECT_TRUE(hunt.IsNear(said - server->Now() + 1));
	EXPECT_EQ(fmod(said, 60), 0);

	// Until the hunt is announced.
	constexpr double SECONDS_UNTIL_ANNOUNCED = 10;
	// Until the hunt has begun.
	constexpr double SECONDS_UNTIL_BEGUN = 30;

	// The hunt also comes for players who change tables or sit down during its announcement.
	for(double moment : {said, server->Now() + 3 * HALF_AN_HOUR - fmod(server->Now(), HALF_AN_HOUR)}) {
		Sandbox::SkipTime(moment + SECONDS_UNTIL_ANNOUNCED - server->Now());
		server->Update();
		Ask("table_call", "leave");
		Ask("game", "quick_start");
		Advance(SECONDS_UNTIL_BEGUN);
		EXPECT_TRUE(hunt.IsNear(0));
		Ask("table_call", "leave");
		Advance(5 * SECONDS_UNTIL_BEGUN);
	}
}

// At whatever minute the player sits down, hunts keep their distance, and each begins at the announced minute.
TEST_F(SeaBeastTest, TheBeastLeavesTimeBetweenItsHunts)
{
	constexpr double MIN_PAUSE_SECONDS = 360, MAX_WAIT_SECONDS = 900;
	for(int minute = 0; minute < 30; ++minute) {
		Begin();
		Sandbox::SkipTime(MORNING + minute * 60 + 7 - server->Now());
		Timetable::SetDay(server->account, server->Now(), 3);
		server->account.Write(Saved::BEST_CANNON, CannonLevel::X5000);
		Table().SetQuiet(false);
		SeaBeastHunt &hunt = server->Feature<SeaBeastHunt>();

		hunt.OnVisitTimeAsked();
		const Text saidInLobby = hunt.SeasonToJson().At("nextTs").ToText();
		Ask("game", "quick_start");
		server->Update();
		EXPECT_TRUE(hunt.IsNear(0) || hunt.SeasonToJson().At("nextTs").ToText() == saidInLobby) << minute;

		const double began = server->Now();
		double last = 0;
		double said = stod(hunt.SeasonToJson().At("nextTs").ToText());
		EXPECT_TRUE(hunt.IsNear(0) || said < began + MAX_WAIT_SECONDS) << minute;
		bool wasHere = hunt.IsNear(0);

		while(server->Now() < began + DateTime::HOUR_SECONDS) {
			Time::Advance(1);
			server->Update();
			const bool isHere = hunt.IsNear(0);
			if(isHere && !wasHere) {
				EXPECT_NEAR(server->Now(), max(said, began), 2) << minute;
				EXPECT_GT(server->Now(), last + MIN_PAUSE_SECONDS) << minute;
			}
			if(isHere)
				last = server->Now();
			else
				said = stod(hunt.SeasonToJson().At("nextTs").ToText());
			wasHere = isHere;
		}

		EXPECT_GT(last, 0) << minute;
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
		constexpr int SHOT = CannonLevel::X5000;

		Begin();
		server->account.Write(TestSettings::SECONDS_TO_BEAST, 1);
		server->account.Write(Saved::BEST_CANNON, SHOT);
		server->account.Write(Saved::LAST_CANNON, SHOT);
		Ask("game", "quick_start");
		Advance(SECONDS_TO_HUNT);
		TableServer &table = Table();
		int beast = 0;
		while(table.fishes.KindOf(++beast) != FishKind::SEA_BEAST)
			ASSERT_LT(beast, 1000);

		const int64_t before = server->account.Coins();
		for(int i = 0; i < shots; ++i)
			Shoot(table, beast, SHOT);
		if(laser) {
			Skill(laser, "use");
			Skill(laser, "shot");
			Skill(laser, laser == SkillId::NBOMB ? "explode" : "penetrate", {{"fId", beast}, {"catched", Json::Array({beast})}});
		}

		Advance(HUNT_SECONDS);
		const Json hunts = PastBeastHunts::RankingsOf(server->account, server->Now(), DateTime::Utc(server->Now()).Format("yyyyMMdd"));
		int64_t damage = 0;
		for(const Json &hunter : hunts.Members().At(hunts.Size() - 1).value.At("rank").Items()) {
			if(hunter.At("userId").As<int64_t>() == Account::USER_ID)
				damage = hunter.At("damage").As<int64_t>();
		}
		EXPECT_GT(damage, 0);

		SeaBeastReward::Claim(server->account);
		const int64_t staked = shots * ConfigTables::WeaponCost(SHOT);
		EXPECT_GT(server->account.Coins() - before + staked, damage * 3 / 4);
	}
}

// The player closes the game, or the game crashes.
TEST_F(SeaBeastTest, ALostConnectionCostsNoRewardOfAHunt)
{
	Begin();
	server->account.Write(TestSettings::SECONDS_TO_BEAST, 1);
	Ask("game", "quick_start");

	Advance(SECONDS_TO_HUNT);
	server->Feature<SeaBeastHunt>().CountHit(OWN_SEAT, ANY_FISH, 100'000);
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
	server->account.Write(TestSettings::SECONDS_TO_BEAST, 1);
	Ask("game", "quick_start");
	server->account.Remove(TestSettings::SECONDS_TO_BEAST);
	Advance(SECONDS_TO_HUNT);
	server->Feature<SeaBeastHunt>().CountHit(OWN_SEAT, ANY_FISH, 100'000);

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
	EXPECT_GT(stod(server->Feature<SeaBeastHunt>().SeasonToJson().At("nextTs").ToText()), server->Now());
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
	hunts.Set(to_string(visitTime), Json::Parse(R"({"catchUserId": 20031, "catchUserVipLevel": 3, "catchUserName": "Mia",
		"rewards": [{"icon": "icon_gold", "desc": "500", "coins": 500}],
		"rank": [{"userName": "Mia", "userIcon": "", "vip_level": 3, "userId": 20031, "hasShareBuff": 0, "damage": 900}]})"));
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
