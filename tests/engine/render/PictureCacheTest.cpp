#include "engine/render/Sprites.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

#include <gtest/gtest.h>

using namespace std;
using namespace Engine;

// Another game process may have ended while it wrote the picture.
TEST(PictureCache, AHalfWrittenPictureIsPaintedAnew)
{
	Text folder = Paths::Persistent() + "/sprites/";
	filesystem::remove_all(folder);
	Sprites::Open(Paths::Root() + "content/", folder);

	const Sprite &coin = *Sprites::Find("coin");
	EXPECT_GT(coin.AlphaAt(0.5f, 0.5f), 0.9f);
	Text cachedFile = filesystem::directory_iterator(folder)->path();
	const int64_t size = Files::Size(cachedFile);

	for(int64_t sizeLeft : {size / 2, int64_t(3), int64_t(0)}) {
		filesystem::resize_file(cachedFile, uintmax_t(sizeLeft));
		EXPECT_GT(coin.AlphaAt(0.5f, 0.5f), 0.9f);
		EXPECT_EQ(Files::Size(cachedFile), size);
	}
	Sprites::Open(Paths::Root() + "content/", Paths::Root() + "build/cache");
}
