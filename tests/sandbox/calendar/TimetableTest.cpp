#include "sandbox/calendar/Timetable.h"
#include "client/core/CannonLevel.h"
#include "sandbox/calendar/ServerDay.h"
#include "tests/sandbox/TalkingSandbox.h"

using namespace std;
using namespace Rivu;

struct TimetableTest : TalkingSandbox {};

// A player who comes once a week, on any weekday, meets each event within half a year.
TEST_F(TimetableTest, NoEventKeepsToOneWeekday)
{
	constexpr int HALF_YEAR_WEEKS = 26, BEST = CannonLevel::X25000;
	server->account.Write(Saved::BEST_CANNON, BEST);
	Timetable::SetDay(server->account, server->Now(), 1);
	for(const Text &event : Timetable::Events()) {
		for(int weekday = 0; weekday < 7; ++weekday) {
			int met = 0;
			for(int week = 1; week <= HALF_YEAR_WEEKS; ++week)
				met += Timetable::IsOpen(server->account, server->Now() + double((week * 7 + weekday) * ServerDay::DAY_SECONDS), event);
			EXPECT_GT(met, 0) << event << " for who comes each week on day " << weekday;
		}
	}
}
