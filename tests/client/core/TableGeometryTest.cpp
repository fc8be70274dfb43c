/*
 * Checks crossings, rotation and curves with numbers small enough to follow by hand.
 */
#include "client/core/TableGeometry.h"

using namespace std;
using namespace Rivu;

TEST(TableGeometry, KnowsWhereLinesMeet)
{
	Vec2 at{7, 7};
	EXPECT_TRUE(TableGeometry::GetIntersectPoint({0, 0}, {2, 2}, {2, 2}, {4, 0}, at)) << "ends count";
	EXPECT_EQ(at, (Vec2{2, 2}));
	// Lines that overlap, or have no length, yield no point and leave `at` alone.
	EXPECT_FALSE(TableGeometry::GetIntersectPoint({0, 0}, {2, 0}, {1, 0}, {3, 0}, at));
	EXPECT_FALSE(TableGeometry::GetIntersectPoint({0, 0}, {0, 0}, {-1, 0}, {1, 0}, at));
	EXPECT_EQ(at, (Vec2{2, 2}));
	EXPECT_TRUE(TableGeometry::GetIntersectPoint({-10, 0}, {10, 0}, {1, 0}, {0, 0}, 3, at));
	EXPECT_NEAR(at.x, -3, 1e-5f);

	Vec2 turned{2, 1};
	TableGeometry::Rotate(turned, {1, 1}, numbers::pi_v<float> / 2);
	EXPECT_NEAR(turned.x, 1, 1e-6f);
	EXPECT_NEAR(turned.y, 2, 1e-6f);

	SharedList<Vec3> path;
	TableGeometry::GetCubicBezierVertices({0, 0, 0}, {0, 1}, {1, 1}, {1, 0, 4}, 4, path);
	ASSERT_EQ(path.Size(), 5);
	// Halfway, the inner points weigh 3/8 each and the end 1/8: x = 3/8 + 1/8, y = 6/8, z = 4/8.
	EXPECT_EQ(path.At(2), (Vec3{0.5f, 0.75f, 2}));
	EXPECT_EQ(path.At(4), (Vec3{1, 0, 4}));
	TableGeometry::GetCubicBezierVertices({0, 0, 0}, {0, 1}, {1, 1}, {1, 0, 4}, 0, path);
	// Without any parts one point is still added, and the five from before stay.
	EXPECT_EQ(path.Size(), 6);
}
