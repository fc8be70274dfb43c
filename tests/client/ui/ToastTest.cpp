/*
 * Checks toasts against the windows they lie over, the texts that replace each other in them, and
 * the callbacks that run at their end. Time is advanced by hand, so each wait is chosen just
 * before or after a toast should end.
 */
#include "WindowFixture.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/WindowBase.h"
#include "engine/system/Screen.h"

using namespace std;
using namespace Rivu;
using ToastTest = WindowFixture;

TEST_F(ToastTest, AToastLiesOverTheWindowsAndTakesNoFingers)
{
	stage.PaintFrames();
	Ref<Node> window = Popup::Show("slots_rewards", "reward_5");
	MessageTip::Inst()->Show("saved", 2);
	App::Run(0.5f);
	Ref<Node> tip = Popup::Root()->Find("message_tips");
	EXPECT_GT(tip->Get<Canvas>()->order, window->Get<Canvas>()->order);

	const Vec2 middle = Touch::ToScreen(*tip->Find("bg"));
	const Vec2 edge = Touch::ToScreen(*tip->Find("bg"), {50, 0});
	EXPECT_NEAR(edge.x - middle.x, 50 * Screen::PixelsPerUnit(), 1);
	EXPECT_EQ(Touch::NodeAt(middle)->FindAbove<WindowBase>()->node, window);
}

TEST_F(ToastTest, TheToastIsReusedAndEachTextHasItsTime)
{
	MessageTip::Inst()->Show("one", 2);
	App::Run(1);
	Ref<MessageTip> tip = MessageTip::Inst();

	tip->Show("two", 2);
	EXPECT_EQ(Popup::Root()->ChildCount(), 1);
	// The time counts from the second text. The first would have ended one second after it, yet
	// the toast lives at 1.9 seconds and is gone at 2.1.
	App::Run(1.9f);
	EXPECT_TRUE(tip);
	App::Run(0.2f);
	EXPECT_FALSE(tip);

	struct Next : Shared {
		void Tell() { MessageTip::Inst()->Show("next", 2); }
	};
	Obj<Next> next = New<Next>();
	// The first toast ends after one second and its callback shows the next, which has about a
	// second left when it is checked.
	MessageTip::Inst()->Show("first", 1, {next.Get(), &Next::Tell});
	App::Run(2);
	ASSERT_EQ(Popup::Root()->ChildCount(), 1) << "what follows at once stays";
	EXPECT_EQ(MessageTip::Inst()->textTips->text, "next");
}

// The callback of a toast must not be lost when its layer is hidden for a moment.
TEST_F(ToastTest, AToastEndsAlsoBehindAHiddenLayer)
{
	MessageTip::Inst()->Show("saved", 1, ok);
	App::Run(0.5f);
	Popup::Root()->SetActive(false);
	App::Run(0.1f);
	Popup::Root()->SetActive(true);
	App::Run(0.5f);
	EXPECT_EQ(Popup::Root()->ChildCount(), 0);
	EXPECT_EQ(recorder->calls, "ok ");
}
