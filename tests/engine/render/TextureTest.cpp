/*
 * Takes a small picture through PNG, texture and sprite to the screen, then frees the texture and
 * checks that nothing more is drawn. It ends with broken bytes, which must throw.
 */
#include "engine/render/PictureReader.h"
#include "engine/render/Sprites.h"
#include "tests/stage/StageFixture.h"

using namespace std;

using TextureTest = StageFixture;

TEST_F(TextureTest, ADownloadedPictureIsASpriteUntilItsTextureIsFreed)
{
	Obj<Texture> texture = Texture::FromPixels(PictureReader::Decode(Pixels{2, 1, {0xFF0000FF, 0x80008000}}.ToPng()));
	ASSERT_TRUE(texture);
	EXPECT_EQ(texture->Read().data, (vector<uint32_t>{0xFF0000FF, 0x80008000}));

	Text name = Sprite::FromTexture(texture, {0, 0});
	Ref<Image> image = Show("  /a: { Image, size: 9 }\n")->Find("a")->Get<Image>();
	image->sprite = name;
	image->SetNativeSize();
	// The native size comes from the texture of 2 x 1 and replaces the 9 of the scene.
	EXPECT_EQ(image->node->WholeSize(), (Vec2{2, 1}));
	App::RunFrame(0.01f);
	// One rectangle is two triangles, hence 6 indices.
	EXPECT_EQ(painter.Indices().size(), 6u);

	texture->Free();
	App::RunFrame(0.01f);
	EXPECT_EQ(painter.Indices().size(), 0u);
	for(Text broken : {"", "GIF89a", "RIFF....WEBP", "\x89PNG\r\n\x1a\n0000"})
		EXPECT_THROW(PictureReader::Decode(broken), Error);
}
