/*
 * Resizes the screen, shows small YAML layouts and checks that pictures, cameras and texts adapt;
 * later tests cover long presses, delayed effects and touch sparks. A test builds its nodes with
 * Show, drives them with simulated input and App::Run or App::RunFrame, then reads the components.
 * Components act while frames run, so most checks come after at least one frame. The screen size
 * is shared state that outlives a test, so the fixture sets it back.
 */
#include "StageFixture.h"

#include "ButtonPress.h"
#include "Camera.h"
#include "Particles.h"
#include "PictureEffects.h"
#include "PressEffects.h"
#include "ScreenFit.h"
#include "TextFit.h"

using AppWidgets::UIFullScreen;

struct Fits : StageFixture {
	void TearDown() override
	{
		// The presses at {568, 320} in other tests aim at the middle of a 1136 x 640 screen, so a
		// size left over from here would make them miss.
		Screen::Resize(1136, 640);
		StageFixture::TearDown();
	}
};

TEST_F(Fits, LayoutsOfOneScreenFitOthers)
{
	Ref<Node> node = Show("  /picture: { Image: white, size: [1136, 640] }\n")->Find("picture");
	struct Case {
		int width, height;
		UIFullScreen::FullType type;
		Vec2 size;
	};

	// A 1136 x 640 layout keeps its shape while one side is matched to the screen. At 1280 x 640
	// matching the width gives 640 * 1280 / 1136 = 721. At 1024 x 768 the screen is 1136 units
	// wide and 1136 * 768 / 1024 = 852 high, so matching the height gives 1136 * 852 / 640 = 1512.
	// ExpandFull takes the larger of both results, which leaves no edge uncovered.
	const Case CASES[] = {
		{1280, 640, UIFullScreen::MatchWidth, {1280, 721}},
		{1024, 768, UIFullScreen::MatchWidth, {1136, 640}},
		{1024, 768, UIFullScreen::MatchHeight, {1'512, 852}},
		{1280, 640, UIFullScreen::ExpandFull, {1280, 721}},
		{1024, 768, UIFullScreen::ExpandFull, {1'512, 852}},
	};

	for(const Case &c : CASES) {
		Screen::Resize(c.width, c.height);
		// FullScreen changes the size of the node, so each case has to start from the layout's own
		// size again.
		node->size = {1136, 640};
		UIFullScreen::FullScreen(node, 1136, 640, c.type, false);
		EXPECT_EQ(node->size, c.size) << c.width << " " << c.type;
	}
}

TEST_F(Fits, CamerasAndPlanesFollowTheScreen)
{
	Ref<Node> top = Show(R"(  /camera: { Camera, Adapter }
  /cover: { Image: white, size: [500, 640], FullScreenImage: { canvasRT: .. } }
)");
	// Half the height in units, at 100 units to one of the camera's: 852 / 2 / 100 = 4.26 and 640
	// / 2 / 100 = 3.2. The cover is 500 wide and has to be scaled by 1136 / 500 or 1280 / 500 to
	// span the screen.
	for(auto [width, height, half] : {tuple{1024, 768, 4.26f}, {1280, 640, 3.2f}}) {
		Screen::Resize(width, height);
		App::RunFrame(0.01f);
		App::RunFrame(0.01f);
		EXPECT_NEAR(top->Find("camera")->Get<Camera>()->HalfHeight(), half, 0.001f);
		EXPECT_NEAR(top->Find("cover")->localScale.x, Screen::Units().x / 500, 0.01f);
	}
}

TEST_F(Fits, TextsShrinkUntilTheyFit)
{
	Ref<Label> text = Show("  /text: { Label: { text: Amount }, BitmapFontScaling, size: [100, 60] }\n")->Find("text")->Get<Label>();
	EXPECT_LE(text->PreferredWidth(), 100);
	EXPECT_GT(text->fontSize, 20);

	text->text = "A text that will never fit in here, whatever its size may be";
	App::RunFrame(0.01f);
	// Shrinking stops at 10 even if the text is still too wide.
	EXPECT_EQ(text->fontSize, 10);

	text->wrap = text->truncate = true;
	text->text = "Any";
	App::RunFrame(0.01f);
	// The size also grows again once a shorter text leaves room for it.
	EXPECT_EQ(text->fontSize, 60);
}

TEST_F(Fits, LettersStandApartFromTheSideWhereTheyBegin)
{
	Ref<Node> node = Show("  /text: { Label: { text: \"ab\\nabc\" }, TextSpacing: 10, size: 100 }\n")->Find("text");
	auto moved = [&](float align) {
		node->Get<Label>()->align.x = align;
		// Six characters, the line break among them, with four corners each. They all start at
		// zero, so what is read back is purely the shift that OnMesh has added.
		vector<Corner> corners(6 * 4);
		node->Get<TextSpacing>()->OnMesh(corners);
		Text x;
		for(size_t i = 0; i < corners.size(); i += 4)
			x += to_string(int(corners[i].x)) + " ";
		return x;
	};

	// Letter n of a line moves by n * 10, less the part of the line's whole extra width that the
	// alignment asks for. "abc" gains 20 in all: centred, its letters move by -10, 0 and 10;
	// aligned right, by -20, -10 and 0. The third number belongs to the line break, which stays at
	// 0.
	EXPECT_EQ(moved(0), "0 10 0 0 10 20 ");
	EXPECT_EQ(moved(0.5f), "-5 5 0 -10 0 10 ");
	EXPECT_EQ(moved(1), "-10 0 0 -20 -10 0 ");
}

namespace {
struct Finger : Shared {
	void Long() { calls += "long "; }
	void Up() { calls += "up "; }
	void Click() { calls += "click "; }
	Text calls;
};
}

TEST_F(Fits, ALongPressIsReportedOnceAndClicksNothing)
{
	Ref<ButtonPress> press = Show("  /button: { Image: white, Button, ButtonPress, size: 100 }\n")->Find("button")->Get<ButtonPress>();
	Obj<Finger> finger = New<Finger>();
	press->onLongPress.Add({finger.Get(), &Finger::Long});
	press->onLongPressUp.Add({finger.Get(), &Finger::Up});
	press->node->Get<Button>()->onClick.Add({finger.Get(), &Finger::Click});

	// Returns what one press has reported. The time after the release gives late reports a chance
	// to show up, so a click that follows a long press would be noticed.
	auto hold = [&](float seconds, Vec2 to) {
		finger->calls.clear();
		Input::Press({568, 320});
		App::Run(seconds);
		Input::Move(to);
		Input::Release(to);
		App::Run(0.7f);
		return finger->calls;
	};

	EXPECT_EQ(hold(1, {568, 320}), "long up ");
	// The button reaches 50 from its middle and the finger ends 220 away, yet the end of the long
	// press is still reported.
	EXPECT_EQ(hold(1, {568, 100}), "long up ") << "slides off";
	EXPECT_EQ(hold(0.3f, {568, 320}), "up click ") << "a tap after it";
}

// Press and release arrive in two slow frames.
TEST_F(Fits, AShortTapOnASlowDeviceIsNoLongPress)
{
	constexpr float FRAME_SECONDS = 0.3f;
	Ref<ButtonPress> press =
		Show("  /button: { Image: white, ButtonPress: { holdTime: 0.2 }, size: 100 }\n")->Find("button")->Get<ButtonPress>();
	Obj<Finger> finger = New<Finger>();
	press->onLongPress.Add({finger.Get(), &Finger::Long});
	press->onLongPressUp.Add({finger.Get(), &Finger::Up});

	for(int pictures : {1, 2}) {
		Input::Press({568, 320});
		// One frame of 0.3 seconds already exceeds the hold time of 0.2, but must not count as a
		// long press, because the release may have been waiting behind that frame. Two frames do
		// count. The calls are not cleared between the rounds, hence "up " and then "long up ".
		App::Run(FRAME_SECONDS * float(pictures), FRAME_SECONDS);
		// Small movements pile up ahead of the release, as a finger that is not quite still would
		// cause.
		for(int i = 0; i < 8; ++i)
			Input::Move({568, 320 + float(i % 2)});
		Input::Release({568, 320});
		App::Run(FRAME_SECONDS, FRAME_SECONDS);
	}
	EXPECT_EQ(finger->calls, "up long up ");
}

TEST_F(Fits, AnEffectBeginsLaterEachTimeItIsShown)
{
	Ref<Node> effect = Show("  /effect: { EffectDelay: 0.5, /star: { Image: star } }\n")->Find("effect");
	App::Run(0.2f);
	effect->SetActive(false);
	effect->SetActive(true);
	App::Run(0.45f);
	// By now 0.65 seconds have passed since the effect was first shown, but only 0.45 since it was
	// shown again. The star would be there already if the delay of 0.5 did not start anew.
	EXPECT_FALSE(effect->Find("star")->IsActive());
	App::Run(0.1f);
	EXPECT_TRUE(effect->Find("star")->IsActive());
}

TEST_F(Fits, SparksFlyWhereNoFishIsTouched)
{
	Ref<Node> touch = Show("  /touch: { Rivu/UITouchEffect, /sparks: { ParticleSystem: { sprite: star, burst: 3 } } }\n")->Find("touch");
	Ref<ParticleSystem> sparks = touch->Find("sparks")->Get<ParticleSystem>();

	auto tap = [&] {
		// Clearing and stopping first makes IsPlaying tell of this tap alone and not of the one
		// before.
		sparks->Clear();
		sparks->Stop();
		Input::Press({300, 200});
		App::RunFrame(0.01f);
		Input::Release({300, 200});
		App::RunFrame(0.01f);
		return sparks->IsPlaying();
	};

	EXPECT_TRUE(tap());
	EXPECT_NEAR(Touch::ToScreen(*sparks->node).x, 300, 0.01f);

	// Claims the touch in every frame, as a table does on which the tap has hit something.
	struct Table : Component {
		void OnFrame() override { Rivu::UITouchEffect::MarkTakenByTable(); }
	};

	touch->Add<Table>();
	EXPECT_FALSE(tap());
}
