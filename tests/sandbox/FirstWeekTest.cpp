/*
 * Plays a new player's first days by sending requests and moving the sandbox's clock, then looks
 * for pieces of JSON in what the server sends, or asks Timetable for the player's day.
 */
#include "NewPlayer.h"
#include "sandbox/account/Account.h"
#include "sandbox/calendar/Timetable.h"

using namespace std;
using namespace Rivu;

struct FirstWeek : NewPlayer {};

TEST_F(FirstWeek, NoTaskAsksForGiftsBeforeTheyAreAllowed)
{
	constexpr const char *GIFT = R"("Id":"10")";
	Ask("daily_quest", "update");
	EXPECT_FALSE(Sends(GIFT));
	// The same request is sent before and after this note changes, so the payment alone makes the
	// task appear.
	server->account.Write(Saved::DOLLARS_PAID, 600);
	Ask("daily_quest", "update");
	EXPECT_TRUE(Sends(GIFT));
}

TEST_F(FirstWeek, TheFirstDayHasBallsForThePinball)
{
	for(auto [day, balls] : {pair{1, R"("remain_count":3)"}, {2, R"("remain_count":0)"}, {3, R"("remain_count":3)"}}) {
		SetDay(day);
		Ask("game", "get_pinball_info");
		EXPECT_TRUE(Sends(balls)) << day;
	}
}

TEST_F(FirstWeek, AGameOfPinballCanBeEndedAfterMidnight)
{
	server->Ask("game", "get_pinball_path", {{"b_pos", 2}});
	// One of three balls is gone. The second day brings none but leaves the other two, and the
	// third day fills up to three again.
	for(const char *balls : {R"("remain_count":2)", R"("remain_count":2)", R"("remain_count":3)"}) {
		DiscardMessages();
		Ask("game", "get_pinball_info");
		EXPECT_TRUE(Sends(balls));
		Sandbox::SkipTime(DAY_SECONDS);
	}
}

// The first day must not last until the clock has caught up. Later days come back with the clock.
TEST_F(FirstWeek, AFirstVisitWhileTheClockStoodAheadDoesNotStretchTheFirstDay)
{
	constexpr double YEAR_SECONDS = 365 * DAY_SECONDS;
	auto come = [&](double later) {
		Sandbox::SkipTime(later);
		Ask("bind_user", "");
		return Timetable::PlayerDay(server->account, server->Now());
	};

	EXPECT_EQ(come(YEAR_SECONDS), 1);
	EXPECT_EQ(come(-YEAR_SECONDS), 1);
	EXPECT_EQ(come(DAY_SECONDS), 2);
	// The clock now stands four days after the first visit, which is day 5. A year back the day
	// can't fall below 1, and the way forward leads to day 5 again, so the visit in between has
	// not moved the beginning.
	EXPECT_EQ(come(3 * DAY_SECONDS), 5);
	EXPECT_EQ(come(-YEAR_SECONDS), 1);
	EXPECT_EQ(come(YEAR_SECONDS), 5);
}
