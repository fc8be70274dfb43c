// Events that come and go, and what they leave behind.
#include "engine/scene/Time.h"
#include "sandbox/account/Account.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/answers/activities/FeastProgress.h"
#include "sandbox/answers/gifts/Festival.h"
#include "sandbox/answers/pearls/Pearls.h"
#include "sandbox/answers/season/Season.h"
#include "sandbox/calendar/Timetable.h"
#include "tests/sandbox/NewPlayer.h"

using namespace std;
using namespace Rivu;

struct EventsTest : NewPlayer {};

TEST_F(EventsTest, TheBeastIsStillThereForWhoComesBack)
{
	// Well before the next half hour, when another hunt begins.
	constexpr double HALF_AN_HOUR = 1800;
	// Lands 300 seconds after the next half hour. At 500 seconds into the present one this
	// advances by 1600, which leaves 1500 seconds until the following hunt.
	Time::Advance(HALF_AN_HOUR + 300 - fmod(server->Now(), HALF_AN_HOUR));
	SetDay(3);

	Ask("game", "quick_start");
	EXPECT_TRUE(Sends("big_nian_start", 430)) << "soon after the player has sat down";
	// The request after leaving is one from the lobby, so the player is no longer at a table while
	// time passes.
	auto leave = [this] {
		Ask("table_call", "leave");
		Ask("fish_benefits", "login");
	};

	leave();
	Ask("game", "quick_start");
	EXPECT_TRUE(Sends("bigNianInfo", 1));
	leave();
	EXPECT_FALSE(Sends("big_nian_end", 100)) << "nobody in the lobby hears that it has gone";
	Ask("game", "quick_start");
	// The hunt ended while the player was away, so sitting down again must not bring it back.
	EXPECT_FALSE(Sends("bigNianInfo", 1));
}

// Rewards that were reached but not claimed come by mail.
TEST_F(EventsTest, AnEventThatComesAgainBeginsAnew)
{
	constexpr int EVENT_DAY = 6, DAYS_TO_NEXT_RUN = 22;
	Account &account = server->account;
	SetDay(EVENT_DAY);
	MailUnclaimed();
	Sandbox::SkipTime(DAY_SECONDS);
	MailUnclaimed();

	// The values below carry today's number, so they belong to the present run and not to an
	// earlier one.
	int64_t today = int64_t(server->Now() / DAY_SECONDS);
	account.Write(Saved::FESTIVAL_GIFTS, {.claimedCount = 7, .lastDay = today});
	account.Write(Saved::FEAST, {.earnedCookies = 55, .rewardedCookies = 36, .day = today});
	account.Write(Saved::DOLLARS_PAID, 30);

	// The next run has begun by now, so the unclaimed rewards have to be mailed before the old
	// values give way to new ones.
	Sandbox::SkipTime(DAYS_TO_NEXT_RUN * DAY_SECONDS);
	Text mails = MailUnclaimed();
	EXPECT_NE(mails.find("100000"), Text::npos) << mails;
	EXPECT_NE(mails.find("gangzhu"), Text::npos) << mails;

	for(auto [cmd, action, fresh] : {tuple("game", "new_year_checkin_info", R"("taken":0,"isDue":true)"),
			{"activity_fish", "get_theme_info", R"("earned":0)"}, {"s_accumulate_charge", "get_info", R"("charge_sum":0)"}}) {
		Ask(cmd, action);
		EXPECT_TRUE(Sends(fresh)) << action;
	}
}

TEST_F(EventsTest, HolidayItemsKeepTheirKind)
{
	constexpr int LAST_DAY_OF_BELLS = 20'455;
	SetDay(100);
	// Goes to the middle of that day, wherever the clock stood before.
	Sandbox::SkipTime((LAST_DAY_OF_BELLS + 0.5) * DAY_SECONDS - server->Now());
	server->account.Write(TestSettings::DROPS, "season");
	// A season of one day starts within the holiday and ends after it.
	server->account.Write(TestSettings::SEASON_SECONDS, int(DAY_SECONDS));
	Season::Settle(*server).AddItems({}, 120);
	EXPECT_EQ(Season::Settle(*server).SeasonInfo().At("type").As<int>(), SeasonRun::HOLIDAY_TYPE);

	Sandbox::SkipTime(2 * DAY_SECONDS);
	// The holiday is over after two days, but the result keeps the type with which its season
	// began.
	EXPECT_EQ(Season::Settle(*server).Result().At("finishType").As<int>(), SeasonRun::HOLIDAY_TYPE);
	Season::Settle(*server);
	// The holiday is still shown while the rank reward waits, and goes once that is claimed.
	EXPECT_EQ(Season::ShownHoliday(server->account, server->Now()), Holiday::CHRISTMAS);
	Season::Settle(*server).ClaimRankReward();
	Season::Settle(*server);
	EXPECT_EQ(Season::ShownHoliday(server->account, server->Now()), Holiday::NONE);
	EXPECT_NE(Season::Settle(*server).SeasonInfo().At("type").As<int>(), SeasonRun::HOLIDAY_TYPE);
}

TEST_F(EventsTest, MidnightPaysAllShellsThatWereFilled)
{
	// The cast cuts off the fraction, which gives the end of the present day: at 1.25 days it
	// yields 2, and so two full days in seconds.
	int64_t midnight = int64_t(server->Now() / DAY_SECONDS + 1) * int64_t(DAY_SECONDS);
	server->account.Write(Saved::PEARL_DAY, {.endTime = midnight, .pearlCount = 65});
	// A whole day passes midnight from any time of day.
	Sandbox::SkipTime(DAY_SECONDS);
	Text mails = MailUnclaimed();
	// All three rewards have to be in the mails, not only that of the last shell filled.
	for(const char *itemId :
		{R"("name":"user:chip","count":10000)", R"("name":"item:13101","count":5)", R"("name":"item:13556","count":1)"})
		EXPECT_NE(mails.find(itemId), Text::npos) << mails;
}
