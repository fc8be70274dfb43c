/*
 * Checks which taps count shortly after a window has opened or closed, and which are dropped as
 * meant for what stood there before. The fixtures build on one another: the first taps buttons and
 * reads the recorded answers, the second adds a button below the windows, the third makes that
 * button appear as a window closes. Time is what separates the cases, so the length of each
 * App::Run matters.
 */
#include "client/ui/windows/LateTaps.h"
#include "WindowFixture.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/questions/MessageBox.h"
#include "engine/ui/Touch.h"

using namespace std;
using namespace Rivu;

struct LateTapsTest : WindowFixture {
	void SetUp() override
	{
		WindowFixture::SetUp();
		App::Run(1);
	}

	// The answers that a tap on the button has given.
	Text TapOn(const char *button)
	{
		// Earlier answers are dropped, so an empty result means that this tap was ignored.
		recorder->calls.clear();
		Tap(button);
		return recorder->calls;
	}

	void AskQuestion()
	{
		MessageBox::Inst()->Show(ok, "buy it?");
		// Long enough for the box to open, but still within the lock, as the tests rely on an
		// immediate tap being ignored.
		App::Run(0.1f);
	}
};

TEST_F(LateTapsTest, AQuestionThatThePlayerAskedForTakesATapAtOnce)
{
	AskQuestion();
	EXPECT_EQ(TapOn("btnOk"), "ok ");
}

// The player may have aimed the next tap at what stood there before.
TEST_F(LateTapsTest, AWindowInThePlaceOfAnotherIgnoresTapsAtFirst)
{
	Ref<Node> offer = Popup::Show("slots_rewards", "reward_5");
	App::Run(1);
	// The closed window is what makes the difference to the test above: the same question now
	// appears where something else stood a moment ago.
	offer->Get<WindowBase>()->CloseWindow();
	AskQuestion();
	EXPECT_EQ(TapOn("btnOk"), "");
	App::Run(LateTaps::LOCK_SECONDS);
	EXPECT_EQ(TapOn("btnOk"), "ok ");
}

TEST_F(LateTapsTest, AWindowThatOpensByItselfIgnoresTapsAtFirst)
{
	PopUpQueue::Add(PopUpQueue::OFFER, [] { MessageBox::ShowText("it has begun"); });
	App::Run(0.4f);
	Ref<MessageBox> box = FindAny<MessageBox>();
	ASSERT_TRUE(box);
	Tap("btnOk");
	// This box has no callback to record a tap, so its own survival shows whether the tap was
	// taken. The Ref turns false once the box is destroyed.
	EXPECT_TRUE(box);
	App::Run(LateTaps::LOCK_SECONDS);
	Tap("btnOk");
	EXPECT_FALSE(box);
}

TEST_F(LateTapsTest, AShowThatTapsCanOnlySkipTakesThemAtOnce)
{
	Popup::Show("slots_rewards", "reward_5")->Get<WindowBase>()->CloseWindow();
	App::Run(0.1f);
	Ref<Node> show = NewNode("show", Popup::Root());
	// A window has closed just before, which would lock an ordinary successor. This component
	// exempts the show from that.
	show->Add<SkippableByTaps>();
	show->Add<Button>()->onClick.Add(ok);
	Popup::PushView(show);
	EXPECT_EQ(TapOn("show"), "ok ");
	// The click only records an answer and does not close the show, so the test has to remove it.
	DestroyNow(show);
}

// A button of the scene, below the windows.
struct TapsBelowWindowsTest : LateTapsTest {
	void SetUp() override
	{
		LateTapsTest::SetUp();
		// The button hangs beside the root of the windows and not under it, so closing windows
		// leaves it in place, and TearDown has to destroy it.
		below = NewNode("below", Popup::Root()->Parent());
		below->Add<Button>()->onClick.Add(ok);
	}

	void TearDown() override
	{
		DestroyNow(below);
		LateTapsTest::TearDown();
	}

	static Ref<Node> ShowWindow(const char *view)
	{
		constexpr float READING_SECONDS = 2;
		Ref<Node> window = Popup::Show("ui_base", view);
		App::Run(READING_SECONDS);
		return window;
	}

	// Destroys the node without any input, so the window vanishes without the player having asked
	// for it.
	static void CloseBySelf(Ref<Node> window)
	{
		Destroy(window);
		App::Run(0.1f);
	}

	Ref<Node> below;
};

TEST_F(TapsBelowWindowsTest, ALateTapIsSwallowedWhenTheWindowHasClosedByItself)
{
	CloseBySelf(ShowWindow("message_box"));
	EXPECT_EQ(TapOn("below"), "");
	App::Run(LateTaps::LOCK_SECONDS);
	EXPECT_EQ(TapOn("below"), "ok ");
}

TEST_F(TapsBelowWindowsTest, OnlyADoubleTapIsSwallowedWhenThePlayerHasClosedTheWindow)
{
	constexpr float DOUBLE_TAP_SECONDS = 0.25f;
	ShowWindow("message_box");
	Input::PressBack();
	App::Run(0.1f);
	// After the player's own back press the lock is short: a tap 0.1 seconds later is lost, one a
	// further 0.25 seconds later counts.
	EXPECT_EQ(TapOn("below"), "");
	App::Run(DOUBLE_TAP_SECONDS);
	EXPECT_EQ(TapOn("below"), "ok ");
}

TEST_F(TapsBelowWindowsTest, NoTapIsMeantForATip)
{
	CloseBySelf(ShowWindow("message_tips2"));
	EXPECT_EQ(TapOn("below"), "ok ");
}

// A press beside the buttons of a closed window is meant for what is there now, also when it ends within its first frame.
struct TapsBesideWindowsTest : TapsBelowWindowsTest {
	enum End { RELEASED, CANCELLED, MOVED_AWAY };

	void SetUp() override
	{
		TapsBelowWindowsTest::SetUp();
		stage.PaintFrames();
		below->size = {100, 100};
		below->localPos = {-300, 200, 0};
		below->Add<Image>()->sprite = "white";
		// Hidden while the window is open, so that the button is new to the player when it
		// appears.
		below->SetActive(false);
		window = ShowWindow("message_box");
	}

	// The button appears as the window closes, and the player presses it.
	Text PressAfterClosing(End end)
	{
		CloseBySelf(window);
		below->SetActive(true);
		App::Run(0.1f);

		recorder->calls.clear();
		const Vec2 at = Touch::ToScreen(*below);
		// No frame runs between the press and its end, so both reach the button together.
		// MOVED_AWAY releases 250 to the right, far beyond the button's half width of 50.
		Input::Press(at);
		if(end == CANCELLED)
			Input::CancelTouch();
		else
			Input::Release(end == MOVED_AWAY ? at + Vec2{250, 0} : at);
		App::Run(0.1f);
		return recorder->calls;
	}

	Ref<Node> window;
};

TEST_F(TapsBesideWindowsTest, ATapCounts) { EXPECT_EQ(PressAfterClosing(RELEASED), "ok "); }
TEST_F(TapsBesideWindowsTest, ACancelledPressDoesNotCount) { EXPECT_EQ(PressAfterClosing(CANCELLED), ""); }
TEST_F(TapsBesideWindowsTest, APressThatEndsElsewhereDoesNotCount) { EXPECT_EQ(PressAfterClosing(MOVED_AWAY), ""); }

TEST_F(TapsBesideWindowsTest, ACostlyButtonTakesTheFirstTap)
{
	below->Get<Button>()->costs = true;
	EXPECT_EQ(PressAfterClosing(RELEASED), "ok ");
}

TEST_F(TapsBesideWindowsTest, ACostlyButtonIgnoresATapMeantForWhatStoodThere)
{
	below->Get<Button>()->costs = true;
	const Vec2 at{Touch::ToScreen(*below)};
	// The button is still hidden and the window open, so this tap was aimed at something else. It
	// is the only difference to the test above, and it makes the costly button distrust the next
	// tap at the same spot.
	Input::Press(at);
	Input::Release(at);
	App::Run(0.1f);
	EXPECT_EQ(PressAfterClosing(RELEASED), "");
}
