#include "client/fish/weapons/GameEffectBomb.h"

using namespace std;
using namespace Rivu;

// The bomb always ends in the middle, never visits a place twice, and never hops straight up or down.
TEST(GameEffectBomb, HopsAcrossTheTable)
{
	for(int times = 1; times <= 7; ++times) {
		for(Vec2 from : {Vec2{-0.4f, 0.3f}, {0.2f, -0.1f}, {0.45f, 0.45f}, {0, 0}}) {
			SharedList<int> stops = GameEffectBomb::RandomBurstPosition(times, from);
			ASSERT_EQ(stops.Size(), min(times, 5));
			EXPECT_EQ(stops.At(stops.Size() - 1), 0);

			for(int i = 0; i + 1 < stops.Size(); ++i) {
				EXPECT_EQ(stops.IndexOf(stops.At(i)), i);
				// Places 1 and 4 are on the left.
				if(i)
					EXPECT_NE(stops.At(i) % 4 < 2, stops.At(i - 1) % 4 < 2);
			}
		}
	}
}
