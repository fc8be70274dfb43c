/*
 * Checks the monthly calendar of sign-ins by comparing what it shows with what it pays. The tests
 * ask for an update, sign in, and move the clock or change the cannon between the two, since both
 * alter the calendar that comes next.
 */
#include "client/core/CannonLevel.h"
#include "client/tables/Items.h"
#include "tests/sandbox/NewPlayer.h"

using namespace std;
using namespace Rivu;

struct MonthlySignInTest : NewPlayer {};

TEST_F(MonthlySignInTest, TheSameMonthOfAnotherYearHasACalendarOfItsOwn)
{
	Ask("month_checkin_fish", "checkin_new");
	Ask("month_checkin_fish", "update_new");
	EXPECT_TRUE(Sends(R"("isCheckined":1,"days":1)"));
	Sandbox::SkipTime(366 * DAY_SECONDS);
	Ask("month_checkin_fish", "update_new");
	// A sign-in that was stored by the month alone would still count here.
	EXPECT_TRUE(Sends(R"("isCheckined":0,"days":0)"));
}

TEST_F(MonthlySignInTest, TheCalendarTellsOfPastDaysWhatTheyGave)
{
	constexpr const char *DIAMONDS = R"("count":[20,20,)";
	constexpr const char *CRYSTALS = R"("count":[20,10,)";
	Ask("month_checkin_fish", "update_new");
	EXPECT_TRUE(Sends(DIAMONDS));
	Ask("month_checkin_fish", "checkin_new");
	server->account.Write(Saved::BEST_CANNON, CannonLevel::X10000);
	Ask("month_checkin_fish", "update_new");
	// The first day is signed and keeps its 20, while the second day is still open and falls from
	// 20 to 10.
	EXPECT_TRUE(Sends(CRYSTALS)) << "who forges gets crystals from now on";
}

// The first week crosses the end of a month, where the calendar begins anew.
TEST_F(MonthlySignInTest, TheCalendarPaysWhatItHasShown)
{
	constexpr int FIRST_OF_MARCH = 20'513, A_WEEK = 7;
	// Half a day is added to land in the middle of that day, away from its edges.
	Sandbox::SkipTime((FIRST_OF_MARCH + 0.5) * DAY_SECONDS - server->Now());
	SetDay(4);

	Json shown;
	// Each message of this command replaces the one kept before.
	server->line.SetReceiver([&](const Json &message) {
		if(message.At("cmd").ToText() == "month_checkin_fish")
			shown = message.At("result");
	});

	Ask("month_checkin_fish", "update_new");
	// Waits for the answer, too.
	DiscardMessages();
	EXPECT_EQ(shown.At("items").Size(), 30);

	// The clock moves after the check, so index 0 is compared on the day of the first sign-in.
	for(int day = 0; day < A_WEEK; ++day, Sandbox::SkipTime(DAY_SECONDS)) {
		const int itemId = Config::GetItemId(shown.At("items").At(day).At("kindId").ToText());
		const int64_t before = server->account.Count(itemId);
		Ask("month_checkin_fish", "checkin_new");
		EXPECT_EQ(server->account.Count(itemId) - before, shown.At("count").At(day).As<int64_t>()) << day << " " << itemId;
	}
}
