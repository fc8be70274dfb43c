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
}

TEST(StaticBackground, IsDrawnOnceAndAgainWhenItHasMoved)
{
	StaticBackground still;
	float fish = 0;
	// How many pictures of the ground are copied, and whether they have to be drawn first.
	auto drawFrame = [&](const vector<float> &ground) {
		const Layers list(ground, {fish += 1, fish + 100});
		const StaticBackground::Part part = still.NextFrame(list, list.step, {640, 320});
		return pair(int(part.end.value_or(0)) / 6, part.isNew);
	};

	const pair none(0, false), drawn(2, true), copied(2, false);
	EXPECT_EQ(drawFrame({0, -2}), none) << "nobody knows yet what stands still";
	EXPECT_EQ(drawFrame({0, -2}), drawn);
	for(int step = 0; step < 3; ++step) {
		EXPECT_EQ(drawFrame({0, -3 - float(step)}), step ? drawn : none) << "its upper picture has moved";
		EXPECT_EQ(drawFrame({0, -3 - float(step)}), step ? copied : drawn);
		EXPECT_EQ(drawFrame({0, -3 - float(step)}), copied);
	}

	still.Forget();
	EXPECT_EQ(drawFrame({0, -2}), none);
	EXPECT_EQ(drawFrame({0, -2}), drawn);
	EXPECT_EQ(drawFrame({0, -2}), copied);

	// All of it moves from now on: a picture would help nobody.
	drawFrame({-1, -2});
	for(float x = -2; x > -9; --x)
		EXPECT_EQ(drawFrame({x, x - 1}), none);
	// A single picture is drawn as quickly as it is copied.
	drawFrame({0});
	EXPECT_EQ(drawFrame({0}), none);
}
