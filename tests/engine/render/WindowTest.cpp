/*
 * Draws small lists into a real window of 64 x 64 and judges the result by its middle pixel, whose
 * lowest byte is red, followed by green and blue. The tests cover the fade between scenes, groups
 * that fade as a whole, and pictures that must outlast changes of the window's size. The last one
 * sends SDL events and reads Input. Time, Input, Screen and the atlas pages are shared by the
 * tests, so reserved regions are given back.
 */
#include "engine/render/Window.h"

#include "engine/render/Atlas.h"
#include "engine/render/Sprites.h"
#include "engine/scene/Time.h"
#include "engine/system/Input.h"
#include "engine/system/Screen.h"

#include <SDL.h>
#include <gtest/gtest.h>

using namespace std;
using namespace Engine;

namespace {
// The corners of a rectangle that fills a window of 64 x 64 pixels.
array<Corner, 4> WholeWindow(Color color = {})
{
	return {{{0, 0, 0, 0, color}, {0, 64, 0, 1, color}, {64, 64, 1, 1, color}, {64, 0, 1, 0, color}}};
}

// Has no pictures, so the window shows just the clear colour.
struct Plain : DrawList {
	explicit Plain(Color color)
	{
		Sort();
		steps.emplace_back();
		steps.back().clearColor = color;
	}
};

// Copies of a group that fade, one above the other, and a green picture somewhere between its parts.
struct FadingGroups : DrawList {
	FadingGroups(const Region &white, const vector<pair<Color, int>> &group, optional<int> other, int otherGroups)
	{
		auto fill = [&](Color color, int order, float alpha = 1) {
			Look look;
			look.order.order = order;
			look.alpha = alpha;
			Add(white, look, {}, WholeWindow(color).data(), 4);
		};

		// Runs once even for no other groups. Each further copy is raised by 10, above all parts
		// of the one before.
		for(int i = 0; i <= otherGroups; ++i) {
			BeginGroup(0.5f);
			for(auto [color, order] : group)
				fill(color, order + 10 * i, 0.5f);
			EndGroup();
		}
		if(other)
			fill({0, 1, 0, 1}, *other);

		DrawGroups({64, 64}, {});
		DrawStep all;
		// Read after DrawGroups and before Sort: the last step then covers just the calls that
		// Sort adds, and not those already made.
		all.firstCall = uint32_t(Calls().size());
		Sort();
		all.callCount = uint32_t(Calls().size()) - all.firstCall;
		all.clearColor = Color(0, 0, 0, 1);
		AddStep(all);
	}
};
}

TEST(Window, ASceneFadesIntoTheNext)
{
	Window window(64, 64);
	auto red = [&] { return int(window.MiddlePixel() & 0xFF); };
	auto show = [&](const Plain &scene, float seconds) {
		// The clock moves before the scene is shown, so a fade advances by exactly these seconds.
		Time::BeginFrame(seconds);
		window.Show(scene);
		return red();
	};
	Plain before({1, 0, 0, 1}), between({0, 1, 0, 1}), after({0, 0, 1, 1});
	EXPECT_EQ(show(before, 0.02f), 255);

	window.FadeOut(before);
	// After 0.02 seconds the old red is still above 200, after 0.07 it lies between, and after
	// 0.25 it is gone.
	const int first = show(after, 0.02f);
	const int second = show(after, 0.05f);
	EXPECT_GT(first, 200);
	EXPECT_TRUE(second > 60 && second < first) << second;
	for(int i = 0; i < 6; ++i)
		show(after, 0.03f);
	EXPECT_EQ(red(), 0);

	// A scene that is replaced at once never becomes visible.
	show(before, 0.02f);
	window.FadeOut(before, 0.25f);
	EXPECT_EQ(show(between, 0.03f), 255);
	window.FadeOut(between);
	EXPECT_GT(show(after, 0.02f), 200);
	// No green means that the scene between was left out, although it was shown and faded out
	// itself.
	EXPECT_EQ(window.MiddlePixel() >> 8 & 0xFF, 0u);
}

TEST(Window, NothingShowsThroughTheUpperPartsOfAGroupThatFades)
{
	Window window(64, 64);
	const Region white = Sprites::Pages().AddPicture({8, 8, vector<uint32_t>(64, 0xFFFFFFFF)});
	const vector<pair<Color, int>> group{{{1, 0, 0, 1}, 1}, {{0, 0, 1, 1}, 3}};

	struct Case {
		const char *what;
		optional<int> other;
		int otherGroups;
		array<int, 3> seen;
	};
	// A group at half strength shows its blue upper part as 128 and no red. A green picture whose
	// order lies between the parts is seen as if it were below the group. A second copy adds half
	// of the remaining 127 and gives 191. Drawn part by part, the third leaves red 128 and blue 96
	// after its first part, then red 64 and blue 48 + 128, about 175.
	const Case CASES[] = {
		{"alone", {}, 0, {0, 0, 128}},
		{"something below", 0, 0, {0, 128, 128}},
		{"something above", 4, 0, {0, 255, 0}},
		{"something between its parts", 2, 0, {0, 128, 128}},
		{"a second one", {}, 1, {0, 0, 191}},
		{"a third one, part by part", {}, 2, {64, 0, 175}},
	};

	for(const Case &c : CASES) {
		window.Show(FadingGroups(white, group, c.other, c.otherGroups));
		const uint32_t seen = window.MiddlePixel();
		// Shifts by 0, 8 and 16 bits pick red, green and blue. The tolerance of 2 allows for
		// rounding at each blending.
		for(int i = 0; i < 3; ++i)
			EXPECT_NEAR(int(seen >> 8 * i & 0xFF), c.seen[i], 2) << c.what << ", colour " << i;
	}
	Sprites::Pages().Free(white);
}

// Includes a picture that was on the second page before the window opened.
TEST(Window, KeepsItsPicturesWhenMorePagesCome)
{
	Window window(64, 64);
	Region page = Sprites::Pages().Reserve(Atlas::PAGE_SIDE - 8, Atlas::PAGE_SIDE - 8);

	struct Picture : DrawList {
		Picture()
		{
			const Region green = Sprites::Pages().AddPicture({8, 8, vector<uint32_t>(64, 0xFF00FF00)});
			Add(green, {}, {}, WholeWindow().data(), 4);
			Sort();
			steps.emplace_back();
			steps.back().clearColor = Color(1, 0, 0, 1);
			steps.back().callCount = uint32_t(Calls().size());
		}
	} picture;

	// The window grows and shrinks again, because the picture fills it just at 64 x 64.
	for(auto [width, height] : {pair(64, 64), {1920, 1080}, {64, 64}}) {
		Screen::Resize(width, height);
		window.Show(picture);
	}
	// A lost picture would leave the red clear colour.
	EXPECT_EQ(window.MiddlePixel(), 0xFF00FF00);
	Sprites::Pages().Free(page);
}

TEST(Window, LetsGoOfAllFingersWhenItIsLeftHiddenOrMinimised)
{
	Window window(64, 64);
	auto send = [&](SDL_Event e) {
		SDL_PushEvent(&e);
		EXPECT_TRUE(window.PollEvents());
	};
	auto touch = [&](SDL_FingerID id, uint32_t what = SDL_FINGERDOWN) {
		// Value-initialised, so that the fields not set here are zero.
		SDL_Event e{};
		e.tfinger.type = what;
		e.tfinger.fingerId = id;
		send(e);
	};

	for(SDL_WindowEventID change : {SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_HIDDEN, SDL_WINDOWEVENT_MINIMIZED}) {
		SCOPED_TRACE(change);
		// Finger 7 is down when a step begins, while finger 8 arrives after it. The event must
		// drop both, the one that already counts and the one still waiting.
		touch(7);
		Input::BeginStep();
		touch(8);
		EXPECT_TRUE(Input::IsHeld());

		SDL_Event e{};
		e.window.type = SDL_WINDOWEVENT;
		e.window.event = change;
		send(e);
		Input::BeginStep();
		EXPECT_EQ(Input::TouchCount(), 0);

		touch(9);
		Input::BeginStep();
		EXPECT_TRUE(Input::IsHeld()) << "the next one is the first again";
		// Lifts the finger, so that the next kind of event starts without any.
		touch(9, SDL_FINGERUP);
		Input::BeginStep();
	}
}
