/*
 * Compares the draw list of each frame with the one before and checks which parts of the screen
 * DirtyTiles wants painted anew. Parts are made of tiles of 64 pixels, so a small change yields a
 * larger rectangle. An empty list means that nothing changed, and no value at all means that the
 * frame wasn't compared and has to be painted whole. The object remembers the last frame, so the
 * order of the calls within a test matters.
 */
#include "engine/render/DirtyTiles.h"
#include "engine/render/Texture.h"

#include <gtest/gtest.h>

using namespace std;
using namespace Engine;

namespace {
// A screen of 640 x 320 with squares on it.
struct Screenful : DrawList {
	using DrawList::steps;

	Screenful(const vector<Vec2> &squares, Color color = {})
	{
		Region region{.right = 1, .bottom = 1, .width = 8, .height = 8};
		for(Vec2 at : squares) {
			// The four corners of a square of 20 pixels, with its position in the picture from 0
			// to 1.
			Corner corners[] = {{0, 0, 0, 0, color}, {0, 20, 0, 1, color}, {20, 20, 1, 1, color}, {20, 0, 1, 0, color}};
			Add(region, {}, {.at = {at.x, at.y, 0}}, corners, 4);
		}
		Sort();
		// A single step draws all squares onto the screen after clearing it.
		steps.emplace_back();
		steps.back().callCount = uint32_t(Calls().size());
		steps.back().clearColor = Color();
	}
};
}

TEST(DirtyTiles, TellWhichPartsOfTheScreenArePaintedAnew)
{
	using Parts = optional<vector<Rect>>;
	DirtyTiles changes;
	auto changedParts = [&](const vector<Vec2> &squares, Color color = {}) {
		return changes.NextFrame(Screenful(squares, color), 640, 320);
	};
	Parts all = vector<Rect>{{0, 0, 640, 320}};
	Parts none = vector<Rect>();

	EXPECT_EQ(changedParts({{10, 10}, {300, 200}}), all) << "the first one";
	EXPECT_EQ(changedParts({{10, 10}, {300, 200}}), none);
	// The square spans 300 to 320 before and 310 to 330 now, together the tiles from 256 to 384.
	EXPECT_EQ(changedParts({{10, 10}, {310, 200}}), (Parts{{{256, 192, 384, 256}}})) << "where it was and where it is";
	EXPECT_EQ(changedParts({{10, 10}}), (Parts{{{256, 192, 384, 256}}})) << "it has gone";
	EXPECT_EQ(changedParts({{10, 10}, {500, 10}, {120, 300}}), (Parts{{{448, 0, 576, 64}, {64, 256, 192, 320}}}));
	EXPECT_EQ(changedParts({{500, 10}, {10, 10}, {120, 300}}), none) << "they don't overlap, so their order says nothing";
	EXPECT_EQ(changedParts({{10, 10}, {20, 20}}).has_value(), true);
	// These two overlap from 20 to 30, so a new order changes the picture and their tile is
	// painted again.
	EXPECT_EQ(changedParts({{20, 20}, {10, 10}}), (Parts{{{0, 0, 64, 64}}})) << "the other one is in front";

	changes.Forget();
	EXPECT_EQ(changedParts({{20, 20}, {10, 10}}), all);
	// A change of size makes the old tiles useless, so the whole new screen is painted.
	EXPECT_EQ(changes.NextFrame(Screenful({{20, 20}, {10, 10}}), 600, 320), (Parts{{{0, 0, 600, 320}}})) << "another size";
}

TEST(DirtyTiles, CoverTheScreenWhenThePictureBehindChanges)
{
	DirtyTiles changes;
	Obj<RenderTarget> behind = New<RenderTarget>(640, 320);
	Obj<RenderTarget> other = New<RenderTarget>(640, 320);
	auto changedParts = [&](const vector<Vec2> &squares, Obj<RenderTarget> ground, bool isNew = false) {
		Screenful list(squares);
		// The copied picture is the ground here, so the screen isn't cleared.
		list.steps[0].clearColor = {};
		DrawStep copy, drawn;
		copy.copy = PictureCopy{.source = ground};
		drawn.target = ground;
		list.steps.insert(list.steps.begin(), copy);
		// A step that draws into the picture comes before the copy. It tells that the content may
		// differ though the texture is the same.
		if(isNew)
			list.steps.insert(list.steps.begin(), drawn);
		return changes.NextFrame(list, 640, 320);
	};

	optional<vector<Rect>> all = vector<Rect>{{0, 0, 640, 320}};
	optional<vector<Rect>> none = vector<Rect>();
	EXPECT_EQ(changedParts({{10, 10}}, behind, true), all);
	EXPECT_EQ(changedParts({{10, 10}}, behind), none);
	// Moving a square over an unchanged ground costs just its own tile.
	EXPECT_EQ(changedParts({{20, 10}}, behind), (vector<Rect>{{0, 0, 64, 64}}));
	EXPECT_EQ(changedParts({{20, 10}}, behind, true), all) << "something else was drawn on it";
	EXPECT_EQ(changedParts({{20, 10}}, other), all) << "another picture";
	EXPECT_EQ(changedParts({{20, 10}}, other), none);
}

TEST(DirtyTiles, SkipComparisonsWhileEverythingMoves)
{
	DirtyTiles changes;
	vector<Vec2> left, right;
	for(float x = 0; x < 600; x += 60) {
		for(float y = 0; y < 300; y += 60) {
			// Fifty squares spread over the screen; a shift by 5 changes them all at once.
			left.push_back({x, y});
			right.push_back({x + 5, y});
		}
	}

	// One great change says nothing of the next frame.
	for(int i = 0; i < 3; ++i) {
		EXPECT_TRUE(changes.NextFrame(Screenful(left), 640, 320));
		EXPECT_TRUE(changes.NextFrame(Screenful(right), 640, 320));
		// The still frame after each move must be compared, or it couldn't be found unchanged.
		EXPECT_EQ(changes.NextFrame(Screenful(right), 640, 320), vector<Rect>());
	}

	int looks = 0;
	// Alternates without rest until comparing is given up, which has to happen within five frames.
	// The last frame above was the right one, so the first here is a change too.
	while(changes.NextFrame(Screenful(looks % 2 ? right : left), 640, 320))
		ASSERT_LT(++looks, 5);

	int whole = 0;
	// Even when the picture rests, frames stay uncompared for a while. The loop ends at the first
	// that is compared again, and the one after it finds no change.
	while(!changes.NextFrame(Screenful(right), 640, 320))
		++whole;
	EXPECT_GT(whole, 5);
	EXPECT_EQ(changes.NextFrame(Screenful(right), 640, 320), vector<Rect>()) << "it rests again";
}
