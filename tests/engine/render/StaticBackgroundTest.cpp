/*
 * Feeds lists of pictures to StaticBackground frame by frame and checks when it keeps the unmoving
 * lower ones as one picture. Layers builds the list of a frame, and Draw turns the answer into a
 * count and a flag. The object under test remembers earlier frames, so the order of the Draw calls
 * matters.
 */
#include "engine/render/StaticBackground.h"

#include <gtest/gtest.h>

using namespace std;
using namespace Engine;

namespace {
// A screen of 640 x 320 with some pictures over all of it, and small squares before them.
struct Layers : DrawList {
	Layers(const vector<float> &ground, const vector<float> &squares)
	{
		Region region{.right = 1, .bottom = 1, .width = 8, .height = 8};
		auto addPicture = [&](float x, float width, float height) {
			const Corner corners[] = {{0, 0, 0, 0, {}}, {0, height, 0, 1, {}}, {width, height, 1, 1, {}}, {width, 0, 1, 0, {}}};
			Add(region, {}, {.at = {x, 0, 0}}, corners, 4);
		};

		// At a width of 660, a picture still covers the screen of 640 when it is moved left by up
		// to 20.
		for(float x : ground)
			addPicture(x, 660, 320);
		for(float x : squares)
			addPicture(x, 20, 20);

		Sort();
		step.callCount = uint32_t(Calls().size());
		step.clearColor = Color();
	}

	DrawStep step;
};

struct StaticBackgroundTest : testing::Test {
	using Frame = pair<int, bool>;
	static constexpr Frame NONE{0, false}, DRAWN{2, true}, COPIED{2, false};

	// How many pictures of the ground are copied, and whether they have to be drawn first. Two fish swim before them.
	Frame Draw(const vector<float> &ground)
	{
		// The squares move by one in each frame, so they cannot become part of the background.
		++fish;
		const Layers list(ground, {fish, fish + 100});
		const StaticBackground::Part part = still.NextFrame(list, list.step, {640, 320});
		// The end counts indices, 6 for a picture of two triangles. No end counts as 0 pictures.
		return {int(part.end.value_or(0)) / 6, part.isNew};
	}

	StaticBackground still;
	float fish = 0;
};
}

TEST_F(StaticBackgroundTest, IsDrawnOnceAndAgainWhenItHasMoved)
{
	EXPECT_EQ(Draw({0, -2}), NONE) << "nobody knows yet what stands still";
	EXPECT_EQ(Draw({0, -2}), DRAWN);
	// The first move comes right after the ground was drawn and gives NONE, then DRAWN. The later
	// moves follow two copies, and the ground is drawn again at once.
	for(int step = 0; step < 3; ++step) {
		const vector<float> moved{0, -3 - float(step)};
		EXPECT_EQ(Draw(moved), step ? DRAWN : NONE) << "its upper picture has moved";
		EXPECT_EQ(Draw(moved), step ? COPIED : DRAWN);
		EXPECT_EQ(Draw(moved), COPIED);
	}
}

TEST_F(StaticBackgroundTest, IsDrawnAgainWhenThePictureIsLost)
{
	for(int i = 0; i < 2; ++i) {
		EXPECT_EQ(Draw({0, -2}), NONE);
		EXPECT_EQ(Draw({0, -2}), DRAWN);
		EXPECT_EQ(Draw({0, -2}), COPIED);
		// After Forget the next round begins like the first, with a frame in which nothing is
		// known to stand still.
		still.Forget();
	}
}

TEST_F(StaticBackgroundTest, IsNotKeptWhenThatHelpsNobody)
{
	// The lower picture takes the place that the upper one had a frame earlier, which must not
	// pass for standing still.
	for(float x = 0; x > -9; --x)
		EXPECT_EQ(Draw({x, x - 1}), NONE) << "all of it moves";
	for(int i = 0; i < 3; ++i)
		EXPECT_EQ(Draw({0}), NONE) << "a single picture is drawn as quickly as it is copied";
}
