/*
 * Checks that a message box passes on its answer, closes afterwards and does not pile up.
 * Callbacks write into the recorder of the fixture, and a Ref to the box turns false when it is
 * gone. Some closings need a frame first.
 */
#include "client/ui/questions/MessageBox.h"
#include "WindowFixture.h"

using namespace std;
using namespace Rivu;
using MessageBoxTest = WindowFixture;

TEST_F(MessageBoxTest, ABoxPassesOnTheAnswerAndTheCheck)
{
	Ref<MessageBox> box = MessageBox::Inst();
	box->ShowWithChangeBtnText(ok, cancel, Callback(recorder.Get(), &CallRecorder::OnCheck), "sell it?", "Sell");
	EXPECT_EQ(box->tips->text, "sell it?");
	box->toggle->SetOn(true);
	Tap("btnCancel");
	// The answer comes first and the state of the check follows it.
	EXPECT_EQ(recorder->calls, "cancel on ");
	EXPECT_FALSE(box);
}

TEST_F(MessageBoxTest, ABoxClosesEvenIfItsCallbackFails)
{
	Ref<MessageBox> box = MessageBox::Inst();
	box->ShowWithDestroy(Callback(recorder.Get(), &CallRecorder::Fail), "enter?", Callback(recorder.Get(), &CallRecorder::OnGone));
	// The error leaves through the tap, and the box is still closed by the next frame, with its
	// last callback made.
	EXPECT_THROW(Tap("btnOk"), KeyError);
	App::RunFrame(0.025f);
	EXPECT_FALSE(box);
	EXPECT_EQ(recorder->calls, "gone ");
}

// Two fingers can press a button of a window and its close button at once.
TEST_F(MessageBoxTest, AQuestionClosesWithTheWindowThatAsks)
{
	Ref<Node> window = Popup::Show("slots_rewards", "reward_5");
	// The question is tied to the window through its callback, and goes with it instead of
	// answering to something closed.
	MessageBox::Ask("buy it?", "string_goumai", {&*window->Get<WindowBase>(), &WindowBase::CloseWindow});
	App::Run(0.1f);
	EXPECT_TRUE(FindAny<MessageBox>());
	window->Get<WindowBase>()->CloseWindow();
	App::Run(0.1f);
	EXPECT_FALSE(FindAny<MessageBox>());
}

TEST_F(MessageBoxTest, AQuestionIsAskedOnceUntilItIsAnswered)
{
	struct Retry : Shared {
		void Ask() { MessageBox::Ask("try again?", "string_try_again", {this, &Retry::Ask}); }
	};

	auto retry = New<Retry>();
	for(int i = 0; i < 2; ++i)
		retry->Ask();
	App::RunFrame(0.025f);
	EXPECT_EQ(Popup::GetListViewCount(), 1);
	// The answer asks the same question again from within its callback. One view afterwards means
	// that the old box has gone and the new one was not dropped as a repetition.
	Tap("btnOk");
	App::Run(0.1f);
	EXPECT_EQ(Popup::GetListViewCount(), 1);
}
