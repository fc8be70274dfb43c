/*
 * Checks number conversions at the edges of their ranges, the sign and unit of angles, smooth
 * damping, and random picks from empty lists.
 */
#include "engine/core/Maths.h"

#include "engine/core/Random.h"

using namespace std;

TEST(Maths, HasADefinedResultForEveryInput)
{
	EXPECT_EQ(ToInt32(0.0 / 0.0), 0);
	EXPECT_EQ(ToInt32(1e10), 0);
	EXPECT_EQ(ToInt32(-2147483648.5), INT32_MIN);
	EXPECT_EQ(ToInt64(-1.9), -1);
	// As a double this is 2^63, one more than an int64_t can hold, so the result is 0.
	EXPECT_EQ(ToInt64(9223372036854775807.0), 0);
	EXPECT_EQ(Low32(0x1'0000'0005), 5);
	EXPECT_THROW(Narrow32(1ll << 40), RangeError);
}

TEST(Maths, MeasuresAnglesInDegrees)
{
	EXPECT_NEAR(SignedAngle({1, 0}, {0, -1}), -90, 0.001f);
	EXPECT_NEAR(Angle({1, 0, 0}, {-2, 0, 0}), 180, 0.001f);
}

TEST(Maths, ASmoothWayReachesItsTarget)
{
	float at = 0, velocity = 0;
	// A hundred steps of 0.03 are 3 seconds, ten times the smoothing time.
	for(int i = 0; i < 100; ++i)
		at = SmoothDamp(at, 10.f, velocity, 0.3f, 0.03f);
	EXPECT_NEAR(at, 10, 0.01);
}

TEST(Random, PicksNothingOutOfNothing)
{
	EXPECT_EQ(Random::Range(3, 3), 3);
	EXPECT_EQ(Random::Pick(vector<int>(), 7), 7);
	EXPECT_THROW(Random::Pick(vector<int>()), RangeError);
	EXPECT_THROW(Random::Pick(SharedList<int>()), RangeError);
}
