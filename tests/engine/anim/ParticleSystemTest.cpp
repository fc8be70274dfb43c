/*
 * Checks that particles between two images add no draw call, and that their node goes when they
 * end.
 */
#include "tests/stage/StageFixture.h"

using namespace std;

using ParticleSystemTest = StageFixture;

TEST_F(ParticleSystemTest, ParticlesAreNoDrawCallAndEndTheirNode)
{
	constexpr const char *PARTICLES = R"(
  /a: { Image: coin, size: 9 }
  /sparks: { ParticleSystem: { sprite: star, burst: 100, life: [0.2, 0.5], additive: true, onEnd: destroy }, size: 0 }
  /b: { Image: coin, size: 9 }
)";
	Ref<Node> sparks = Show(PARTICLES)->Find("sparks");
	EXPECT_EQ(painter.Calls().size(), 1u);
	// A hundred particles need six indices each.
	EXPECT_GE(painter.Indices().size(), 600u);
	App::Run(0.6f);
	EXPECT_FALSE(sparks);
}
