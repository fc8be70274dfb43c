#include "client/fish/play/TouchEngine.h"

#include "client/fish/table/Position.h"
#include "client/rendering/PressEffects.h"
#include "client/ui/MessageBox.h"
#include "client/ui/Popup.h"
#include "engine/scene/App.h"
#include "engine/system/Input.h"
#include "tests/stage/Stage.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;

namespace {
// Writes down the touches that reach it.
struct Finger : Shared {
	// Whether it leaves a touch to others, follows it, or follows it alone.
	enum Greed { HEARS, TAKES, SWALLOWS };

	Finger(char name, Greed greed, Text &heard) : name(name), takes(greed != HEARS), heard(heard)
	{
		listener->swallow = greed == SWALLOWS;
		listener->onTouchBegin = {this, &Finger::Begin};
		listener->onTouchMove = {this, &Finger::Move};
		listener->onTouchEnd = {this, &Finger::End};
		TouchEngine::Add(listener);
	}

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
		return takes;
	}

	void Move(Vec2 point) { last = point; }

	void End(Vec2 point)
	{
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

TEST(TouchEngine, AsksTheNewestFirstAndTellsTheEndToWhoeverTookIt)
{
	Text heard;
	Ref<TouchEngine> engine = NewNode("touch")->Add<TouchEngine>();
	Vec2 at = Position::UI2Screen({30, 40});
	const Pointer finger{.finger = 0, .pos = at, .pressPos = at, .isDragging = false};
	auto touch = [&] {
		heard.clear();
		engine->OnPointerDown(finger);
		engine->OnPointerUp(finger);
		return heard;
	};

	Obj<Finger> a = New<Finger>('a', Finger::TAKES, heard), b = New<Finger>('b', Finger::HEARS, heard),
				c = New<Finger>('c', Finger::TAKES, heard);
	EXPECT_EQ(touch(), "cbaAC");
	b->listener->swallow = true;
	EXPECT_EQ(touch(), "cbC");
	b->listener->enable = false;
	EXPECT_EQ(touch(), "caAC") << "who is switched off swallows nothing";

	// The system cancels the touch.
	engine->OnPointerDown(finger);
	engine->OnFrame();
	EXPECT_NEAR((a->last - Vec2{30, 40}).Length(), 0, 0.01f) << "where it was, not in the middle of the table";

	// A second finger taps meanwhile.
	const Pointer second{.finger = 1, .pos = at, .pressPos = at, .isDragging = false};
	auto press = [&](const Pointer &pointer) {
		Input::Press(at, pointer.finger);
		Input::BeginStep();
		engine->OnPointerDown(pointer);
	};
	auto release = [&](const Pointer &pointer) {
		Input::Release(at, pointer.finger);
		Input::BeginStep();
		engine->OnPointerUp(pointer);
	};

	heard.clear();
	press(finger);
	press(second);
	release(second);
	EXPECT_EQ(heard, "ca");
	release(finger);
	EXPECT_EQ(heard, "caAC");

	// A listener that is disabled while a finger is down must not keep that finger.
	heard.clear();
	engine->OnPointerDown(finger);
	c->listener->enable = false;
	engine->OnPointerUp(finger);
	EXPECT_EQ(heard, "caAC");
	for(Obj<Finger> listener : {a, b, c})
		listener->Stop();
	EXPECT_EQ(touch(), "");
	DestroyNow(engine->node);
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

using TouchEngineTest = TableFixture;

TEST_F(TouchEngineTest, ATouchFollowsTheFingerThatIsLeftAndEndsBelowAWindow)
{
	Stage stage;
	Sit();
	App::Run(3);
	Text heard;
	Obj<Finger> a = New<Finger>('a', Finger::SWALLOWS, heard);
	constexpr Vec2 HERE{-120, 60}, THERE{160, -30};

	auto press = [](Vec2 at, int finger) {
		Input::Press(Position::UI2Screen(at), finger);
		App::Run(0.1f);
	};
	auto release = [](Vec2 at, int finger) {
		Input::Release(Position::UI2Screen(at), finger);
		App::Run(0.1f);
	};

	press(HERE, 0);
	press(THERE, 1);
	release(HERE, 0);
	EXPECT_EQ(heard, "a");
	EXPECT_NEAR((a->last - THERE).Length(), 0, 1) << "where a finger is, not where one was";
	release(THERE, 1);
	EXPECT_EQ(heard, "aA");

	// Two fingers press at once, and the first one lifts at once.
	Input::Press(Position::UI2Screen(HERE), 0);
	Input::Press(Position::UI2Screen(THERE), 1);
	release(HERE, 0);
	EXPECT_EQ(heard, "aAa");
	release(THERE, 1);
	EXPECT_EQ(heard, "aAaA");

	heard = "aA";
	press(HERE, 0);

	Ref<Node> window = Popup::Show("slots_rewards", "reward_5");
	App::Run(0.5f);
	EXPECT_EQ(heard, "aAaA");

	DestroyNow(window);
	App::Run(0.1f);
	EXPECT_EQ(heard, "aAaA") << "he has to press again";
	release(HERE, 0);
	a->Stop();
}

// Each shot costs coins.
TEST_F(TouchEngineTest, ATapWhereAWindowHasJustHadAButtonIsNoShot)
{
	Stage stage;
	Sit();
	App::Run(3);
	Text heard;
	Obj<Finger> a = New<Finger>('a', Finger::SWALLOWS, heard);

	Ref<Node> window = Popup::Show("ui_base", "message_box");
	App::Run(1);
	const Vec2 button = Touch::ToScreen(*window->Get<MessageBox>()->btnCancel->node);

	auto tap = [](Vec2 at) {
		Input::Press(at, 0);
		App::Run(0.05f);
		Input::Release(at, 0);
		App::Run(0.05f);
	};

	DestroyNow(window);
	App::Run(0.05f);
	tap(button);
	EXPECT_EQ(heard, "");
	tap(Position::UI2Screen({0, 200}));
	EXPECT_EQ(heard, "aA") << "elsewhere it is one";
	tap(button);
	EXPECT_EQ(heard, "aAaA") << "he is shooting again";

	a->Stop();
}
