/*
 * Checks who hears of a touch, who follows it and when it ends. Recorders write a small letter
 * when a touch begins and a capital one when it ends, all into one text, so a string such as
 * "cbaAC" shows both the listeners and their order. The first tests call the engine's handlers
 * directly. Those with a table send presses through Input and need frames to run before anything
 * is heard.
 */
#include "client/fish/play/TouchEngine.h"

#include "client/fish/table/Position.h"
#include "client/rendering/UITouchEffect.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Popup.h"
#include "engine/scene/App.h"
#include "engine/system/Input.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;

namespace {
// Writes down the touches that reach it.
struct RecordingListener : Shared {
	// Whether it leaves a touch to others, follows it, or follows it alone.
	enum Greed { HEARS, TAKES, SWALLOWS };

	RecordingListener(char name, Greed greed, Text &heard) : name(name), takes(greed != HEARS), heard(heard)
	{
		listener->swallow = greed == SWALLOWS;
		listener->onTouchBegin = {this, &RecordingListener::Begin};
		listener->onTouchMove = {this, &RecordingListener::Move};
		listener->onTouchEnd = {this, &RecordingListener::End};
		TouchEngine::Add(listener);
	}

	// The callbacks point back to this recorder, so they are cleared before it goes.
	void Stop()
	{
		TouchEngine::Remove(listener);
		listener->onTouchBegin = nullptr;
		listener->onTouchMove = nullptr;
		listener->onTouchEnd = nullptr;
	}

	bool Begin(Vec2)
	{
		heard += name;
		// Whoever returns false isn't told of the end, so its capital letter never appears.
		return takes;
	}

	void Move(Vec2 point) { last = point; }

	void End(Vec2 point)
	{
		// Turns the small letter into the capital one: 'c' becomes 'C'.
		heard += char(name - 'a' + 'A');
		last = point;
	}

	char name;
	bool takes;
	Text &heard;
	Vec2 last;
	Obj<TouchListener> listener = New<TouchListener>();
};
}

// Listeners on a touch engine without a table.
struct TouchListeners : testing::Test {
	void TearDown() override
	{
		for(Obj<RecordingListener> listener : {a, b, c})
			listener->Stop();
		DestroyNow(engine->node);
	}

	// Begins and ends a touch, and returns who has heard of it.
	Text Tap()
	{
		heard.clear();
		engine->OnPointerDown(first);
		engine->OnPointerUp(first);
		return heard;
	}

	void Press(const Pointer &pointer)
	{
		// Input learns of the finger before the engine does, so the engine can find it pressed
		// when it looks for fingers that are still down.
		Input::Press(at, pointer.finger);
		Input::BeginStep();
		engine->OnPointerDown(pointer);
	}

	void Release(const Pointer &pointer)
	{
		Input::Release(at, pointer.finger);
		Input::BeginStep();
		engine->OnPointerUp(pointer);
	}

	// Stands before the listeners, which keep a reference to it from their construction on.
	Text heard;
	Ref<TouchEngine> engine = NewNode("touch")->Add<TouchEngine>();
	const Vec2 at = Position::UI2Screen({30, 40});
	const Pointer first{.finger = 0, .pos = at, .pressPos = at, .isDragging = false};
	const Pointer second{.finger = 1, .pos = at, .pressPos = at, .isDragging = false};
	// Each recorder registers when it is built, so a is the oldest listener and c the newest.
	Obj<RecordingListener> a = New<RecordingListener>('a', RecordingListener::TAKES, heard);
	Obj<RecordingListener> b = New<RecordingListener>('b', RecordingListener::HEARS, heard);
	Obj<RecordingListener> c = New<RecordingListener>('c', RecordingListener::TAKES, heard);
};

TEST_F(TouchListeners, AreAskedFromTheNewestOnAndHearTheEndOfWhatTheyTook)
{
	// All three are asked from c to a, and b takes nothing, so just a and c hear the end. Once b
	// swallows, a is no longer asked.
	EXPECT_EQ(Tap(), "cbaAC");
	b->listener->swallow = true;
	EXPECT_EQ(Tap(), "cbC");
	b->listener->enable = false;
	EXPECT_EQ(Tap(), "caAC") << "who is switched off swallows nothing";

	for(Obj<RecordingListener> listener : {a, b, c})
		listener->Stop();
	EXPECT_EQ(Tap(), "");
}

TEST_F(TouchListeners, HearWhereATouchWasThatTheSystemCancels)
{
	engine->OnPointerDown(first);
	// Input was never told of this finger, so the frame finds it gone and ends the touch at its
	// last known place.
	engine->OnFrame();
	EXPECT_NEAR((a->last - Vec2{30, 40}).Length(), 0, 0.01f) << "not in the middle of the table";
}

TEST_F(TouchListeners, KeepTheirFingerWhenAnotherOneTaps)
{
	Press(first);
	Press(second);
	Release(second);
	// Neither the press nor the release of the second finger reaches the listeners while the first
	// one is down.
	EXPECT_EQ(heard, "cba");
	Release(first);
	EXPECT_EQ(heard, "cbaAC");
}

TEST_F(TouchListeners, LetGoOfTheirFingerWhenTheyAreSwitchedOff)
{
	engine->OnPointerDown(first);
	// Switching c off in the middle of a touch must not cost it the end, or it would go on
	// following a finger that has left.
	c->listener->enable = false;
	engine->OnPointerUp(first);
	EXPECT_EQ(heard, "cbaAC");
}

TEST(TouchEngine, KeepsTheSparksOfOtherTouchesOffTheTable)
{
	Ref<TouchEngine> engine = NewNode("touch")->Add<TouchEngine>();
	const Vec2 at = Position::UI2Screen({30, 40});
	Time::Advance(0.01f);
	EXPECT_FALSE(Rivu::UITouchEffect::colliderTouched());
	engine->OnPointerDown({.finger = 0, .pos = at, .pressPos = at, .isDragging = false});
	EXPECT_TRUE(Rivu::UITouchEffect::colliderTouched());
	DestroyNow(engine->node);
}

// One listener, at a table with windows.
struct TouchEngineTest : TableFixture {
	static constexpr Vec2 HERE{-120, 60}, THERE{160, -30};

	void SetUp() override
	{
		TableFixture::SetUp();
		stage.PaintFrames();
		App::Run(3);
		listener = New<RecordingListener>('a', RecordingListener::SWALLOWS, heard);
	}

	void TearDown() override
	{
		// The recorder signs off while the table still exists.
		listener->Stop();
		TableFixture::TearDown();
	}

	static void Press(Vec2 at, int finger = 0)
	{
		Input::Press(Position::UI2Screen(at), finger);
		App::Run(0.1f);
	}

	static void Release(Vec2 at, int finger = 0)
	{
		Input::Release(Position::UI2Screen(at), finger);
		App::Run(0.1f);
	}

	Text heard;
	Obj<RecordingListener> listener;
};

TEST_F(TouchEngineTest, ATouchFollowsTheFingerThatIsLeft)
{
	Press(HERE, 0);
	Press(THERE, 1);
	Release(HERE, 0);
	// No capital letter yet: lifting one of two fingers moves the touch to the other instead of
	// ending it.
	EXPECT_EQ(heard, "a");
	EXPECT_NEAR((listener->last - THERE).Length(), 0, 1) << "where a finger is, not where one was";
	Release(THERE, 1);
	EXPECT_EQ(heard, "aA");
}

TEST_F(TouchEngineTest, OfTwoFingersThatPressAtOnceTheOneThatStaysIsFollowed)
{
	// No frame runs between the two presses, so both arrive in the same one.
	Input::Press(Position::UI2Screen(HERE), 0);
	Input::Press(Position::UI2Screen(THERE), 1);
	Release(HERE, 0);
	EXPECT_EQ(heard, "a");
	Release(THERE, 1);
	EXPECT_EQ(heard, "aA");
}

TEST_F(TouchEngineTest, ATouchEndsBelowAWindow)
{
	Press(HERE);
	Ref<Node> window = Popup::Show("slots_rewards", "reward_5");
	App::Run(0.5f);
	// The finger is still down here. The window alone has ended the touch.
	EXPECT_EQ(heard, "aA");

	DestroyNow(window);
	App::Run(0.1f);
	EXPECT_EQ(heard, "aA") << "the player has to press again";
	Release(HERE);
}

// Each shot costs coins.
TEST_F(TouchEngineTest, ATapWhereAWindowHasJustHadAButtonIsNoShot)
{
	Ref<Node> window = Popup::Show("ui_base", "message_box");
	App::Run(1);
	// Read while the window exists, as the place is needed after it has been destroyed.
	const Vec2 button = Touch::ToScreen(*window->Get<MessageBox>()->btnCancel->node);

	auto tap = [](Vec2 at) {
		Input::Press(at, 0);
		App::Run(0.05f);
		Input::Release(at, 0);
		App::Run(0.05f);
	};

	DestroyNow(window);
	App::Run(0.05f);
	// This tap begins 0.05 seconds after the window has gone, the next one at 0.15 and the third,
	// at the same place as the first, at 0.25.
	tap(button);
	EXPECT_EQ(heard, "");
	tap(Position::UI2Screen({0, 200}));
	EXPECT_EQ(heard, "aA") << "elsewhere it is one";
	tap(button);
	EXPECT_EQ(heard, "aAaA") << "the player shoots again";
}
