#include "tests/stage/StageFixture.h"

#include "engine/render/Camera.h"
#include "engine/render/Draw.h"
#include "engine/render/Sprites.h"
#include "engine/ui/MeshRenderer.h"

using namespace std;

namespace {
struct Swap : Component, PostProcess {
	void OnPicture(Obj<Texture> source, Obj<RenderTarget> dest) override
	{
		Draw::Copy(source, dest, Material::ForShader("Custom/CameraBlur"), "blur down");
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
	camera->target = RenderTargetPool::Acquire(568, 320);
	scene->Find("screen")->Get<TexturePicture>()->texture = camera->target;
	App::RunFrame(0.01f);

	// The target first, at half the size; then the screen without that layer, with a draw call for the target's picture.
	ASSERT_EQ(painter.Steps().size(), 2u);
	EXPECT_EQ(painter.Steps()[0].target, camera->target);
	EXPECT_EQ(Covered(0, 2), (Rect{282, 158, 287, 163}));
	EXPECT_EQ(painter.Steps()[1].callCount, 2u);
	EXPECT_EQ(Covered(2, 2), (Rect{558, 310, 578, 330}));
	EXPECT_EQ(painter.Indices().size(), 18u);

	// The camera's layer catches no touches on the screen, where it isn't drawn.
	EXPECT_EQ(Touch::NodeAt({568, 320}), scene->Find("screen"));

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
	EXPECT_FALSE(steps[2].target);
	EXPECT_EQ(steps[2].copy->pass, 1);
}

TEST_F(CameraTest, LooksThatNeedNoProgramCostNoDrawCallAndEqualOnesShareOne)
{
	Show(R"(  /a:
    SpriteRenderer: { sprite: white, material: { shader: Standard, _OverlayColor: FF0000, _OverlayMultiple: 0.5 } }
    size: 9
  /b: { SpriteRenderer: white, size: 9 }
  /c: { Image: { sprite: white, material: UI/Gray }, size: 9 }
)");

	EXPECT_EQ(painter.Calls().size(), 1u);
	EXPECT_EQ(painter.Vertices()[0].light, 0x80u);
	for(const char *name : {"a", "b"})
		scene->Find(name)->Get<Graphic>()->material = Material::ForShader("Custom/liuguang");

	App::RunFrame(0.01f);
	EXPECT_EQ(painter.Calls().size(), 2u);
	scene->Find("b")->Get<Graphic>()->material->SetFloat("_Alpha", 0.5f);
	App::RunFrame(0.01f);
	EXPECT_EQ(painter.Calls().size(), 3u);
}

// The shared material, a renderer's own copy, and overrides, which win over both.
TEST_F(CameraTest, RenderersDoNotShareChangedMaterials)
{
	Show("  /a: { SpriteRenderer: white, size: 9 }\n  /b: { SpriteRenderer: white, size: 9 }\n");
	Obj<Material> asset = Material::ForShader("Standard");
	Ref<SpriteRenderer> a = scene->Find("a")->Get<SpriteRenderer>();
	Ref<SpriteRenderer> b = scene->Find("b")->Get<SpriteRenderer>();
	for(Ref<SpriteRenderer> r : {a, b})
		r->SetSharedMaterials({asset});

	a->Materials().at(0)->SetFloat("_Alpha", 0.5f);
	a->Materials().at(0)->SetFloat("_Nothing", 0.5f);
	EXPECT_FALSE(a->Materials().at(0)->Has("_Nothing"));
	EXPECT_EQ(asset->GetFloat("_Alpha"), 1);

	b->Overrides(0).SetFloat("_Alpha", 0);
	App::RunFrame(0.01f);
	EXPECT_EQ(painter.Vertices()[0].color >> 24, 128u);
	EXPECT_EQ(painter.Vertices()[4].color >> 24, 0u);
	EXPECT_EQ(b->Materials().at(0)->GetFloat("_Alpha"), 1);
	EXPECT_EQ(Material::ForShader("No/Such"), nullptr);
}

TEST_F(CameraTest, ADownloadedPictureIsASpriteUntilItsTextureIsFreed)
{
	Obj<Texture> texture = Texture::FromPixels(Pixels::Decode(Pixels{2, 1, {0xFF0000FF, 0x80008000}}.ToPng()));
	ASSERT_TRUE(texture);
	EXPECT_EQ(texture->Read().data, (vector<uint32_t>{0xFF0000FF, 0x80008000}));

	Text name = Sprite::FromTexture(texture, {0, 0});
	Ref<Image> image = Show("  /a: { Image, size: 9 }\n")->Find("a")->Get<Image>();
	image->sprite = name;
	image->SetNativeSize();
	EXPECT_EQ(image->node->WholeSize(), (Vec2{2, 1}));
	App::RunFrame(0.01f);
	EXPECT_EQ(painter.Indices().size(), 6u);

	texture->Free();
	App::RunFrame(0.01f);
	EXPECT_EQ(painter.Indices().size(), 0u);
	for(Text broken : {"", "GIF89a", "RIFF....WEBP", "\x89PNG\r\n\x1a\n0000"})
		EXPECT_THROW(Pixels::Decode(broken), Error);
}

TEST_F(CameraTest, AModelShowsTheSidesThatFaceTheViewer)
{
	Ref<Node> die = Show("  /die: { MeshRenderer: { mesh: cube, sprites: white }, scale: 100, size: 0 }\n")->Find("die");
	// One side with four soft edges, then three sides with six.
	EXPECT_EQ(painter.Indices().size(), 30u);
	EXPECT_EQ(Covered(0, 2), (Rect{518, 270, 618, 370}));
	die->localEuler = {-30, 40, 0};
	App::RunFrame(0.01f);
	EXPECT_EQ(painter.Indices().size(), 54u);
	EXPECT_NEAR(die->Get<MeshRenderer>()->Bounds().Width(), 1.64f, 0.01f);
	EXPECT_EQ(painter.Calls().size(), 1u);
}
