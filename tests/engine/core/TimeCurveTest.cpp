/*
 * Checks what a curve yields before its first key and after its last one, for each way of going
 * on.
 */
#include "engine/core/TimeCurve.h"

using namespace std;

TEST(TimeCurve, GoesOnBeyondItsKeys)
{
	vector<TimeCurve::Key> keys{{0, 0, 1, 1}, {2, 2, 1, 1}};
	EXPECT_FLOAT_EQ(TimeCurve(keys).At(0.5), 0.5f);
	EXPECT_FLOAT_EQ(TimeCurve(keys).At(9), 2);
	// The keys span 2 seconds, so 100000.5 falls on 0.5.
	EXPECT_FLOAT_EQ(TimeCurve(keys, TimeCurve::HOLD, TimeCurve::REPEAT).At(100000.5), 0.5f);
	// On the way back 3.5 mirrors to 4 - 3.5 = 0.5.
	EXPECT_FLOAT_EQ(TimeCurve(keys, TimeCurve::PING_PONG, TimeCurve::PING_PONG).At(3.5), 0.5f);
	EXPECT_FLOAT_EQ(TimeCurve(keys, TimeCurve::PING_PONG, TimeCurve::PING_PONG).At(-0.5), 0.5f);
}
