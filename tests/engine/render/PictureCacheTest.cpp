/*
 * Damages the cached file of a picture and checks that reading its alpha writes the file again in
 * full. The cache folder is emptied before a test, and the usual one is opened again afterwards,
 * since Sprites keeps its folder across tests.
 */
#include "engine/render/Sprites.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

#include <gtest/gtest.h>

using namespace std;
using namespace Engine;

struct PictureCacheTest : testing::Test {
	void SetUp() override
	{
		filesystem::remove_all(folder);
		Sprites::Open(Paths::Root() + "content/", folder);
	}

	void TearDown() override { Sprites::Open(Paths::Root() + "content/", Paths::Root() + "build/cache"); }

	const Text folder = Paths::Persistent() + "/sprites/";
};

// Another game process may have ended while it wrote the picture.
TEST_F(PictureCacheTest, AHalfWrittenPictureIsPaintedAnew)
{
	const Sprite &coin = *Sprites::Find("coin");
	EXPECT_GT(coin.AlphaAt(0.5f, 0.5f), 0.9f);
	// The folder was empty before AlphaAt, so its first entry is the coin.
	Text cachedFile = filesystem::directory_iterator(folder)->path();
	const int64_t size = Files::Size(cachedFile);

	for(int64_t sizeLeft : {size / 2, int64_t(3), int64_t(0)}) {
		filesystem::resize_file(cachedFile, uintmax_t(sizeLeft));
		EXPECT_GT(coin.AlphaAt(0.5f, 0.5f), 0.9f);
		EXPECT_EQ(Files::Size(cachedFile), size);
	}
}
