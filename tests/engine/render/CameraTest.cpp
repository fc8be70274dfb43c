/*
 * Sets up scenes from text, runs frames and looks at the steps the painter was given. A camera
 * with a target adds a step before the screen's own and takes its layers off the screen. Effects
 * on a camera add one copy step each, which pass the picture along until the last one writes it to
 * the screen.
 */
#include "tests/stage/StageFixture.h"

#include "engine/render/Camera.h"
#include "engine/render/Draw.h"

using namespace std;

namespace {
struct Swap : Component, PostProcess {
	void OnPicture(Obj<Texture> source, Obj<RenderTarget> target) override
	{
		// The pass is given by name; the test below finds it as number 1.
		Draw::Copy(source, target, Material::ForShader("Custom/CameraBlur"), "blur down");
	}
};

REFLECT(Swap, Component) {}
}

using CameraTest = StageFixture;

TEST_F(CameraTest, ACameraShowsItsLayersInATargetOfItsOwn)
{
	Show(R"(  /spine: { Image: white, size: 10, layer: Spine }
  /plain: { Image: white, size: 20 }
  /screen: { TexturePicture, size: 50 }
)");
	EXPECT_EQ(painter.Steps().size(), 1u);

	Ref<Camera> camera = NewNode("camera", scene)->Add<Camera>();
	camera->layers.Add("Spine");
	// Half the size of the screen, whose middle is at 568, 320, so the 10 units of the square
	// become 5 pixels.
	camera->target = RenderTargetPool::Acquire(568, 320);
	scene->Find("screen")->Get<TexturePicture>()->texture = camera->target;
	App::RunFrame(0.01f);

	// The target first, at half the size; then the screen without that layer, with a draw call for the target's picture.
	ASSERT_EQ(painter.Steps().size(), 2u);
	EXPECT_EQ(painter.Steps()[0].target, camera->target);
	EXPECT_EQ(Covered(0, 2), (Rect{282, 158, 287, 163}));
	EXPECT_EQ(painter.Steps()[1].callCount, 2u);
	EXPECT_EQ(Covered(2, 2), (Rect{558, 310, 578, 330}));
	// Three squares, each of two triangles with 6 indices.
	EXPECT_EQ(painter.Indices().size(), 18u);

	// The camera's layer catches no touches on the screen, where it isn't drawn.
	EXPECT_EQ(Touch::NodeAt({568, 320}), scene->Find("screen"));

	// Without its texture neither the camera's square nor the picture is drawn, which leaves the 6
	// indices of the plain square.
	scene->Find("screen")->Get<TexturePicture>()->texture->Free();
	App::RunFrame(0.01f);
	EXPECT_EQ(painter.Indices().size(), 6u);
}

TEST_F(CameraTest, EffectsGetThePictureThatTheOneBeforeHasLeft)
{
	Show("  /camera: { Camera, Swap, Swap }\n  /plain: { Image: white, size: 20 }\n");
	const vector<DrawStep> &steps = painter.Steps();
	ASSERT_EQ(steps.size(), 3u);
	EXPECT_TRUE(steps[0].target);
	EXPECT_EQ(steps[1].copy->source.Get(), steps[0].target.Get());
	EXPECT_EQ(steps[2].copy->source.Get(), steps[1].target.Get());
	// No target means the screen.
	EXPECT_FALSE(steps[2].target);
	EXPECT_EQ(steps[2].copy->pass, 1);
}
