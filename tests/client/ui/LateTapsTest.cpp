#include "client/ui/windows/LateTaps.h"
#include "WindowFixture.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/questions/MessageBox.h"
#include "engine/ui/Touch.h"

using namespace std;
using namespace Rivu;

using LateTapsTest = WindowFixture;

// The player may have aimed the next tap at what stood there before.
TEST_F(LateTapsTest, ANewWindowIgnoresTapsAtFirst)
{
	App::Run(1);
	auto presses = [&] {
		recorder->calls.clear();
		MessageBox::Inst()->Show(ok, "buy it?");
		App::Run(0.1f);
		Tap("btnOk");
		const bool atOnce = !recorder->calls.empty();

		App::Run(LateTaps::LOCK_SECONDS);
		if(!atOnce)
			Tap("btnOk");
		EXPECT_EQ(recorder->calls, "ok ");
		return atOnce;
	};

	EXPECT_TRUE(presses()) << "the player has asked for it";
	App::Run(1);
	Ref<Node> offer = Popup::Show("slots_rewards", "reward_5");
	App::Run(1);
	offer->Get<WindowBase>()->CloseWindow();
	EXPECT_FALSE(presses()) << "in the place of another";

	App::Run(1);
	Popup::Show("slots_rewards", "reward_5")->Get<WindowBase>()->CloseWindow();
	App::Run(0.1f);
	Ref<Node> show = NewNode("show", Popup::Root());
	show->Add<SkippableByTaps>();
	show->Add<Button>()->onClick.Add(ok);
	Popup::PushView(show);

	recorder->calls.clear();
	Tap("show");
	EXPECT_EQ(recorder->calls, "ok ") << "a tap can only skip it";
	DestroyNow(show);

	App::Run(1);
	PopUpQueue::Add(PopUpQueue::OFFER, [] { MessageBox::ShowText("it has begun"); });
	App::Run(0.4f);
	Ref<MessageBox> box = FindAny<MessageBox>();
	ASSERT_TRUE(box);
	Tap("btnOk");
	EXPECT_TRUE(box) << "by itself";
	App::Run(LateTaps::LOCK_SECONDS);
	Tap("btnOk");
	EXPECT_FALSE(box);
}

// A late tap would hit what lies below the window.
TEST_F(LateTapsTest, AClosedWindowSwallowsALateTap)
{
	Ref<Node> below = NewNode("below", Popup::Root()->Parent());
	below->Add<Button>()->onClick.Add(ok);

	auto pressAfter = [&](const char *view, bool isClosedByHim) {
		Ref<Node> window = Popup::Show("ui_base", view);

		App::Run(2);
		if(isClosedByHim)
			Input::PressBack();
		else
			Destroy(window);
		App::Run(0.1f);
		EXPECT_FALSE(window);

		recorder->calls.clear();
		Tap("below");
		return recorder->calls;
	};

	EXPECT_EQ(pressAfter("message_box", false), "");
	App::Run(LateTaps::LOCK_SECONDS);
	Tap("below");
	EXPECT_EQ(recorder->calls, "ok ");

	EXPECT_EQ(pressAfter("message_box", true), "") << "he has tapped twice";
	App::Run(0.25f);
	Tap("below");
	EXPECT_EQ(recorder->calls, "ok ");

	App::Run(2);
	EXPECT_EQ(pressAfter("message_tips2", false), "ok ") << "nobody presses a tip";
}

// A press beside the buttons of a closed window is meant for what is there now, also when it ends within its first frame.
TEST_F(LateTapsTest, ATapBesideAClosedWindowIsTakenAsAnyOther)
{
	stage.PaintFrames();
	Ref<Node> below = NewNode("below", Popup::Root()->Parent());
	below->size = {100, 100};
	below->localPos = {-300, 200, 0};
	below->Add<Image>()->sprite = "white";
	Ref<Button> button = below->Add<Button>();
	button->onClick.Add(ok);
	const Vec2 at = Touch::ToScreen(*below);

	enum End { RELEASED, CANCELLED, MOVED_AWAY };
	auto tapAfterClosing = [&](End end, bool hasTappedBefore = false) {
		below->SetActive(false);
		Ref<Node> window = Popup::Show("ui_base", "message_box");
		App::Run(2);
		if(hasTappedBefore) {
			Input::Press(at);
			Input::Release(at);
			App::Run(0.1f);
		}
		Destroy(window);
		below->SetActive(true);
		App::Run(0.1f);

		recorder->calls.clear();
		Input::Press(at);
		if(end == CANCELLED)
			Input::CancelTouch();
		else
			Input::Release(end == MOVED_AWAY ? at + Vec2{250, 0} : at);
		App::Run(0.1f);
		return recorder->calls;
	};

	EXPECT_EQ(tapAfterClosing(RELEASED), "ok ");
	EXPECT_EQ(tapAfterClosing(CANCELLED), "");
	EXPECT_EQ(tapAfterClosing(MOVED_AWAY), "");
	button->costs = true;
	EXPECT_EQ(tapAfterClosing(RELEASED), "ok ");
	EXPECT_EQ(tapAfterClosing(RELEASED, true), "") << "he may have meant what stood there before";
	DestroyNow(below);
}
