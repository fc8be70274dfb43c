/*
 * Plays presses of different lengths on a button in the middle of the screen, and records the
 * calls of a listener as words in one text. That text shows the order of the events as well as
 * their number.
 */
#include "client/ui/widgets/ButtonPress.h"

#include "tests/stage/StageFixture.h"

using namespace std;

using ButtonPressTest = StageFixture;

namespace {
struct PressListener : Shared {
	void Long() { calls += "long "; }
	void Up() { calls += "up "; }
	void Click() { calls += "click "; }
	Text calls;
};
}

TEST_F(ButtonPressTest, ALongPressIsReportedOnceAndClicksNothing)
{
	Ref<ButtonPress> press = Show("  /button: { Image: white, Button, ButtonPress, size: 100 }\n")->Find("button")->Get<ButtonPress>();
	Obj<PressListener> listener = New<PressListener>();
	press->onLongPress.Add({listener.Get(), &PressListener::Long});
	press->onLongPressUp.Add({listener.Get(), &PressListener::Up});
	press->node->Get<Button>()->onClick.Add({listener.Get(), &PressListener::Click});

	// Returns only the events of this press: the text is cleared first, and the time after the
	// release lets late events arrive.
	auto hold = [&](float seconds, Vec2 to) {
		listener->calls.clear();
		Input::Press({568, 320});
		App::Run(seconds);
		Input::Move(to);
		Input::Release(to);
		App::Run(0.7f);
		return listener->calls;
	};

	EXPECT_EQ(hold(1, {568, 320}), "long up ");
	// The button reaches from 270 to 370 in height, so 100 is outside. The end of the press is
	// still reported.
	EXPECT_EQ(hold(1, {568, 100}), "long up ") << "slides off";
	// The end is reported after a short press too, though no long press came before it; only here
	// does a click follow.
	EXPECT_EQ(hold(0.3f, {568, 320}), "up click ") << "a tap after it";
}

// Press and release arrive in two slow frames.
TEST_F(ButtonPressTest, AShortTapOnASlowDeviceIsNoLongPress)
{
	constexpr float FRAME_SECONDS = 0.3f;
	Ref<ButtonPress> press =
		Show("  /button: { Image: white, ButtonPress: { holdTime: 0.2 }, size: 100 }\n")->Find("button")->Get<ButtonPress>();
	Obj<PressListener> listener = New<PressListener>();
	press->onLongPress.Add({listener.Get(), &PressListener::Long});
	press->onLongPressUp.Add({listener.Get(), &PressListener::Up});

	// One frame of 0.3 seconds is longer than the hold time of 0.2, yet must not count as a long
	// press; two frames must.
	for(int frames : {1, 2}) {
		Input::Press({568, 320});
		App::Run(FRAME_SECONDS * float(frames), FRAME_SECONDS);
		// Eight small moves without a frame between them: input events alone must not make the
		// press any longer.
		for(int i = 0; i < 8; ++i)
			Input::Move({568, 320 + float(i % 2)});
		Input::Release({568, 320});
		App::Run(FRAME_SECONDS, FRAME_SECONDS);
	}
	// The first tap gives "up ", the second "long up ".
	EXPECT_EQ(listener->calls, "up long up ");
}
