/*
 * Follows a drawing from its file through the thread pool into the atlas. RegionFor answers at
 * once with a place and leaves painting to the background, and Receive brings finished pictures
 * in. Wait does both halves of that hand-over, so a test sees the state before and after. The
 * atlas pages are shared by the tests, and TakeUploads empties the list of what has changed on
 * them.
 */
#include "engine/core/ThreadPool.h"
#include "engine/render/Atlas.h"
#include "engine/render/SpriteRasterizer.h"
#include "engine/render/Sprites.h"
#include "engine/system/Files.h"
#include "engine/system/Screen.h"

#include <gtest/gtest.h>

using namespace std;
using namespace Engine;

// Pictures are painted in the background, as in the running game.
class PaintingTest : public testing::Test {
protected:
	PaintingTest()
	{
		Screen::Resize(1136, 640);
		Files::WriteText(folder + "square.svg",
			R"(<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200"><rect width="200" height="100" fill="red"/></svg>)");
		ThreadPool::SetFrameWaiting(false);
		// Discards uploads left by earlier tests, so that later checks see just those of this
		// test.
		Sprites::Pages().TakeUploads();
	}

	const Sprite &Add(const Text &name)
	{
		Sprites::Add(name, folder + "square.svg");
		return *Sprites::Find(name);
	}

	void Wait()
	{
		// Idle threads alone are not enough: their pictures become visible through Receive.
		while(!ThreadPool::IsIdle())
			this_thread::sleep_for(1ms);
		SpriteRasterizer::Receive();
	}

	Text folder = testing::TempDir() + "painting/";
};

TEST_F(PaintingTest, APictureHasItsPlaceBeforeItIsPainted)
{
	const Sprite &square = Add("beside");
	// A copy, because it is compared with the region after painting.
	const Region first = square.RegionFor(200);
	EXPECT_EQ(first.width, 200);
	EXPECT_FALSE(first.isFilled);
	EXPECT_TRUE(Sprites::Pages().TakeUploads().empty());

	Wait();
	const Region &now = square.RegionFor(200);
	EXPECT_EQ(tie(now.page, now.left, now.top), tie(first.page, first.left, first.top));
	// The red rectangle covers the upper 100 of 200 rows, so the visible part ends at 0.5.
	EXPECT_NEAR(now.visiblePart.bottom, 0.5f, 0.01f);
	ASSERT_EQ(Sprites::Pages().TakeUploads().size(), 1u);
}

// Bundles are read anew with each scene.
TEST_F(PaintingTest, APictureThatIsAddedAgainLeavesItsOldPlace)
{
	set<tuple<int, float, float>> places;
	for(int i = 0; i < 10; ++i) {
		const Region place = Add("again").RegionFor(200);
		places.emplace(place.page, place.left, place.top);
		Wait();
	}
	// Without freeing the old place, ten rounds would give ten places. Two are allowed, as old and
	// new may alternate.
	EXPECT_LE(places.size(), 2u);
}

TEST_F(PaintingTest, UntilAnotherSizeIsPaintedTheOldOneIsShown)
{
	const Sprite &square = Add("resized");
	square.RegionFor(200);
	Wait();
	// The first call still gets the picture of width 200 and orders the new one, which arrives
	// with Wait: 25 wide for 20 pixels, 600 wide for 400.
	for(auto [pixels, width] : {pair{20.f, 25}, {400.f, 600}}) {
		EXPECT_EQ(square.RegionFor(pixels).width, 200);
		Wait();
		EXPECT_EQ(square.RegionFor(pixels).width, width);
	}

	Screen::Resize(2272, 1280);
	EXPECT_TRUE(square.RegionFor(400).isFilled);
	Wait();
	EXPECT_EQ(square.RegionFor(400).width, 400);
}

TEST_F(PaintingTest, PicturesOfMaterialsArePaintedAtOnce)
{
	// One picture is already being painted and the other was not asked for yet. Both have to be
	// filled without a call of Wait.
	Add("asked").RegionFor(200);
	Add("new");
	for(const char *name : {"asked", "new"})
		EXPECT_TRUE(Sprites::AsTexture(name)->GetRegion().isFilled) << name;
}

TEST_F(PaintingTest, ManyAreAskedForAnewWhileTheyArePainted)
{
	for(int i = 0; i < 40; ++i) {
		// Four names and a cycle of three sizes mean that each name is added ten times and asked
		// for in both sizes, often while an earlier painting is still under way.
		Add("many " + to_string(i % 4)).RegionFor(i % 3 ? 200.f : 30.f);
		SpriteRasterizer::Receive();
	}
	Wait();
	for(int i = 0; i < 4; ++i)
		EXPECT_TRUE(Sprites::Find("many " + to_string(i))->RegionFor(200).isFilled) << i;
}

TEST_F(PaintingTest, TheSmallestGetOneLargerVersionOnly)
{
	Files::WriteText(folder + "dot.svg",
		R"(<svg xmlns="http://www.w3.org/2000/svg" width="4" height="4"><rect width="4" height="4"/></svg>)");
	Sprites::Add("dot", folder + "dot.svg");
	Screen::Resize(852, 480);

	// Draws the dot for 40 frames and tells whether nothing new was painted. The first round must
	// paint, the second must find the size settled.
	auto drawOften = [&] {
		for(int frame = 0; frame < 40; ++frame)
			Sprites::Find("dot")->RegionFor(4);
		Wait();
		return Sprites::Pages().TakeUploads().empty();
	};

	EXPECT_FALSE(drawOften());
	EXPECT_TRUE(drawOften());
}

// The libraries that read drawings and films are not built for the thread checker, which does not see their locks.
extern "C" const char *__tsan_default_suppressions()
{
	return "called_from_lib:librsvg-2.so\ncalled_from_lib:libglib-2.0.so\ncalled_from_lib:libgobject-2.0.so\n"
		   "called_from_lib:libgio-2.0.so\ncalled_from_lib:libcairo.so\ncalled_from_lib:libavutil.so\ncalled_from_lib:libavcodec.so\n";
}
