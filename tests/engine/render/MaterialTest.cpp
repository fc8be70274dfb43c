/*
 * Counts draw calls and reads back vertices to check when renderers are drawn together and which
 * alpha wins. Show builds a scene and draws it; later changes to materials show up in the painter
 * after the next App::RunFrame.
 */
#include "engine/render/Material.h"
#include "tests/stage/StageFixture.h"

using namespace std;

using MaterialTest = StageFixture;

TEST_F(MaterialTest, LooksThatNeedNoProgramCostNoDrawCallAndEqualOnesShareOne)
{
	Show(R"(  /a:
    SpriteRenderer: { sprite: white, material: { shader: Standard, _OverlayColor: FF0000, _OverlayMultiple: 0.5 } }
    size: 9
  /b: { SpriteRenderer: white, size: 9 }
  /c: { Image: { sprite: white, material: UI/Gray }, size: 9 }
)");

	EXPECT_EQ(painter.Calls().size(), 1u);
	// Half of FF0000 is 127.5, rounded to 0x80 in the lowest byte, which holds red.
	EXPECT_EQ(painter.Vertices()[0].light, 0x80u);
	for(const char *name : {"a", "b"})
		scene->Find(name)->Get<Graphic>()->material = Material::ForShader("Custom/liuguang");

	App::RunFrame(0.01f);
	// The equal materials of a and b share one call and c takes the other. Once b has its own
	// _Alpha, all three are drawn apart.
	EXPECT_EQ(painter.Calls().size(), 2u);
	scene->Find("b")->Get<Graphic>()->material->SetFloat("_Alpha", 0.5f);
	App::RunFrame(0.01f);
	EXPECT_EQ(painter.Calls().size(), 3u);
}

// The shared material, a renderer's own copy, and overrides, which win over both.
TEST_F(MaterialTest, RenderersDoNotShareChangedMaterials)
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
	// A sprite has four vertices, so index 4 is the first corner of b.
	EXPECT_EQ(painter.Vertices()[4].color >> 24, 0u);
	EXPECT_EQ(b->Materials().at(0)->GetFloat("_Alpha"), 1);
	EXPECT_EQ(Material::ForShader("No/Such"), nullptr);
}
