/*
 * Fills texture atlases with pictures of many sizes and checks that they don't overlap, that freed
 * room is used again and that clear parts of large pictures are found. AddPicture returns a Region
 * in texture units, which PlaceOf turns back into pixels so that places can be compared exactly.
 * When the pages are full, the atlas asks its evict callback to free something, and without one it
 * falls back to a separate texture.
 */
#include "engine/render/Atlas.h"

#include <gtest/gtest.h>

using namespace std;
using namespace Engine;

namespace {
constexpr float STEP = Region::UNITS_PER_PAGE / Atlas::PAGE_SIDE;

struct Place {
	int page, left, top, right, bottom;
};

// The place of a picture with its rim.
Place PlaceOf(const Region &r)
{
	// The region leaves out the rim of one pixel, so each side is moved outwards by one.
	return {r.page, int(lround(r.left / STEP)) - 1, int(lround(r.top / STEP)) - 1, int(lround(r.right / STEP)) + 1,
		int(lround(r.bottom / STEP)) + 1};
}

bool Overlap(const Place &a, const Place &b)
{
	// Right and bottom are exclusive, so places that merely touch don't overlap.
	return a.page == b.page && a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
}

Pixels Picture(int width, int height) { return {width, height, vector<uint32_t>(size_t(width) * size_t(height), 1)}; }
}

// As in a game: glyphs and parts of all sizes, some of which are removed again.
TEST(Atlas, PagesAreFilledWithoutOverlaps)
{
	Atlas atlas;
	// A fixed seed gives the same pictures in each run.
	mt19937 rng(5);
	vector<Region> regions;
	int64_t area = 0;

	// Goes on until a picture lands on another page, which means that the first one had no room
	// for it. The list can be empty again after a removal, so that is asked first.
	while(regions.empty() || regions.back().page == 0) {
		// A power of two from 8 to 256; the sides then reach from this size to just below twice as
		// much.
		int size = 1 << (3 + rng() % 6);
		regions.push_back(atlas.AddPicture(Picture(size + int(rng() % size), size + int(rng() % size))));
		if(rng() % 10 == 0) {
			size_t i = rng() % regions.size();
			atlas.Free(regions[i]);
			regions.erase(regions.begin() + long(i));
		}
		if(regions.size() % 100 == 0)
			atlas.TakeUploads();
	}

	for(size_t i = 0; i < regions.size(); ++i) {
		Place a = PlaceOf(regions[i]);
		EXPECT_TRUE(a.left >= 0 && a.top >= 0 && a.right <= Atlas::PAGE_SIDE && a.bottom <= Atlas::PAGE_SIDE);
		if(a.page == 0)
			area += int64_t(a.right - a.left) * (a.bottom - a.top);
		for(size_t k = i + 1; k < regions.size(); ++k)
			ASSERT_FALSE(Overlap(a, PlaceOf(regions[k]))) << i << " " << k;
	}
	EXPECT_GT(double(area), 0.85 * Atlas::PAGE_SIDE * Atlas::PAGE_SIDE);
}

TEST(Atlas, FreedSpaceIsUsedAgain)
{
	Atlas atlas;
	deque<Region> backgrounds;
	int evictions = 0;
	auto freeOldest = [&] {
		atlas.Free(backgrounds.front());
		backgrounds.pop_front();
	};
	// Returning true tells the atlas that room was made and that it can try again.
	atlas.evict = [&](int, int) {
		++evictions;
		freeOldest();
		return true;
	};

	while(evictions == 0)
		backgrounds.push_back(atlas.AddPicture(Picture(1300, 700)));
	// This leaves one gap of 1300 x 700. If the small picture went into it, the large one after it
	// would need another eviction.
	freeOldest();
	atlas.AddPicture(Picture(20, 20));
	atlas.AddPicture(Picture(1290, 690));
	EXPECT_EQ(evictions, 1) << "small ones leave it alone while there is other room";

	atlas.evict = nullptr;
	Region alone = atlas.AddPicture(Picture(1300, 700));
	EXPECT_TRUE(alone.texture) << "it gets a texture of its own";
	atlas.Free(alone);
	EXPECT_EQ(atlas.TakeFreedTextures(), vector{alone.texture});
}

TEST(Atlas, KnowsWhichPartsOfALargePictureAreClear)
{
	Atlas atlas;
	Pixels frame = Picture(320, 320);
	// Clears columns and rows 40 to 279. The picture is described by 16 x 16 parts of 20 pixels,
	// so parts 2 to 13 are clear.
	for(int y = 40; y < 280; ++y)
		fill_n(&frame.data[size_t(y) * 320 + 40], 240, 0);
	const optional<Region::Parts> parts = atlas.AddPicture(frame).parts;
	ASSERT_TRUE(parts);

	// A bit for each column of a row that has to be drawn.
	constexpr uint16_t ALL_DRAWN = 0xFFFF, MIDDLE_CLEAR = 0xE007;
	EXPECT_EQ((*parts)[0], ALL_DRAWN);
	// Bits 0 to 2 and 13 to 15 are set: parts 2 and 13 are clear themselves but border on drawn
	// pixels.
	EXPECT_EQ((*parts)[8], MIDDLE_CLEAR) << "its neighbours shine into the next columns";

	EXPECT_FALSE(atlas.AddPicture(Picture(320, 320)).parts);
	EXPECT_FALSE(atlas.AddPicture({30, 30, vector<uint32_t>(900)}).parts);
}
