/*
 * Checks where the shadows of a sprite fall and that they follow it. One shadow is made by the
 * sprite's own component, another node follows the same sprite, and a light component sets the
 * signs that both the follower and the shaders use.
 */
#include "client/spare/Shadows.h"

#include "client/View.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/ScopedValue.h"
#include "tests/stage/StageFixture.h"

using namespace std;
using namespace Rivu;

using ShadowsTest = StageFixture;

TEST_F(ShadowsTest, ShadowsFallWhereTheScenesLightSends)
{
	// The signs are static and the light in this scene changes them, so they are restored after
	// the test.
	const ScopedValue sign(Arrange(ShadowAdapt::shadowOffsetSign), {1, 1, 1, 1});
	Ref<Node> top = Show(R"(  /fish: { SpriteRenderer: { sprite: white, order: 3 }, size: 9, at: [200, 300], SpriteShadow }
  /light: { SetGlobalShadowOffset: { SceneShadowOffset: [-1, 1, 1, 0.8] } }
  /follower: { ShadowAdapt: { transCaster: ../fish } }
)");
	Ref<Node> shadow = top->Find("shadow");
	EXPECT_EQ(shadow->WorldPos(), (Vec3{2.5f, 3.5f, 1}));
	EXPECT_EQ(shadow->Get<SpriteRenderer>()->order, 2);

	top->Find("fish")->Get<SpriteRenderer>()->sprite = "star";
	App::RunFrame(0.01f);
	EXPECT_EQ(shadow->Get<SpriteRenderer>()->sprite, "star");
	// The fish stands at (2, 3). The first sign, -1, turns the offset of 0.5 to the left, which
	// gives 1.5.
	EXPECT_EQ(top->Find("follower")->WorldPos(), (Vec3{1.5f, 4, 1}));
	EXPECT_FLOAT_EQ(top->Find("follower")->localScale.y, 0.8f);
	EXPECT_EQ(ShaderGlobals::GetVector("_ShadowOffsetSign"), (Vec4{-1, 1, 1, 0.8f}));
}
