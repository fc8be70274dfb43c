/*
 * Checks that TimeAway measures an absence by the clock alone, from Begin through pause to return,
 * with no frame run in between: 2 seconds are a short visit, 8 a long one.
 */
#include "client/slots/hall/TimeAway.h"

#include <gtest/gtest.h>

using namespace std;
using NS_SLOTS::TimeAway;

TEST(TimeAwayTest, AVisitCountsAlsoWhereNoFramesRunInTheBackground)
{
	Clock::Freeze(1'700'000'000'000);
	TimeAway away;
	EXPECT_EQ(away.OnAppPause(true), TimeAway::NONE) << "no button has sent the player away";

	for(const auto &[seconds, visit] : {pair{2, TimeAway::SHORT}, {8, TimeAway::LONG}}) {
		away.Begin();
		away.OnAppPause(true);
		Clock::Advance(seconds);
		EXPECT_EQ(away.OnAppPause(false), visit) << seconds;
	}
	Clock::Unfreeze();
}
