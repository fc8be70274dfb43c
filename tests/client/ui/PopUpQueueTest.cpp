#include "client/ui/notices/PopUpQueue.h"
#include "WindowFixture.h"
#include "client/rewards/RewardWindow.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/notices/TextNotice.h"
#include "client/ui/questions/MessageBox.h"

using namespace std;
using namespace Rivu;
using PopUpQueueTest = WindowFixture;

TEST_F(PopUpQueueTest, UnaskedWindowsWaitForAQuietScreen)
{
	Text opened;
	auto opens = [&](const char *what) {
		return [&opened, what] {
			opened += what;
			Popup::Show("slots_rewards", "reward_5")->Get<RewardWindow>()->Fill({.occasion = Occasion::UNASKED});
		};
	};

	Ref<Node> flying = NewNode("coins", Popup::Root());
	PopUpQueue::Add(PopUpQueue::OFFER, opens("offer "));
	PopUpQueue::AddRequest(PopUpQueue::ARRIVAL, [&] { opened += "question "; });
	PopUpQueue::Add(PopUpQueue::LEVEL_UP, opens("level "));
	NoticeQueue::BlockWhileShown(flying);

	App::Run(1);
	EXPECT_EQ(opened, "");
	Destroy(flying);
	App::Run(1);
	EXPECT_EQ(opened, "level ");
	App::Run(3);
	EXPECT_EQ(opened, "level ") << "one at a time";

	Destroy(FindByName("reward_5"));
	App::Run(1);
	EXPECT_EQ(opened, "level question ");
	App::Run(3);
	EXPECT_EQ(opened, "level question ") << "its answer is still on the way";
	App::Run(3);
	EXPECT_EQ(opened, "level question offer ") << "but nobody waits for ever";

	PopUpQueue::Add(PopUpQueue::NEWS, opens("news "));
	Enter("lobby");
	App::Run(2);
	EXPECT_EQ(opened, "level question offer ") << "a queue goes with its scene";
}

TEST_F(PopUpQueueTest, OnlyWindowsWaitForAPlayerWhoIsBusy)
{
	Text calls;
	bool isBusy = true;
	Ref<Node> machine = NewNode("machine", Popup::Root());
	Ref<Node> words = FindByName("text_notice");
	NoticeQueue::BlockWhileBusy(machine, [&] { return isBusy; });
	PopUpQueue::Add(PopUpQueue::REWARD, [&] { calls += "window "; });
	NoticeQueue::AddText(NoticeQueue::HINT, 9, "Raise the bet");

	App::Run(1);
	ASSERT_TRUE(words->FindFirst<TextNotice>());
	EXPECT_EQ(words->FindFirst<TextNotice>()->text->text, "Raise the bet");
	App::Run(5);
	EXPECT_EQ(calls, "");

	isBusy = false;
	App::Run(1);
	EXPECT_EQ(calls, "window ");
	DestroyNow(machine);

	// At a table, rewards open even while the player is busy.
	Ref<Node> table = NewNode("table", Popup::Root());
	NoticeQueue::BlockWhileBusy(table, [] { return true; }, NoticeQueue::RESULT);
	PopUpQueue::Add(PopUpQueue::OFFER, [&] { calls += "offer "; });
	PopUpQueue::Add(PopUpQueue::REWARD, [&] { calls += "reward "; });
	App::Run(2);
	EXPECT_EQ(calls, "window reward ");
}

TEST_F(PopUpQueueTest, NoOfferOpensRightAfterAClosedWindow)
{
	Text calls;
	Input::Press({});
	App::RunFrame(0.025f);
	Input::Release({});

	Ref<MessageBox> ownBox = MessageBox::Inst();
	PopUpQueue::Add(PopUpQueue::REWARD, [&] { calls += "reward "; });
	for(int i = 0; i < 2; ++i) {
		PopUpQueue::Add(PopUpQueue::OFFER, [&] {
			calls += "offer ";
			Destroy(MessageBox::Inst()->node, 1);
		});
	}

	App::Run(1);
	DestroyNow(ownBox->node);
	App::Run(3);
	EXPECT_EQ(calls, "reward ");
	App::Run(6);
	EXPECT_EQ(calls, "reward offer ");
	App::Run(1);
	EXPECT_EQ(calls, "reward offer offer ") << "what has come by itself makes nobody wait";
}

TEST_F(PopUpQueueTest, GreetingsOpenAtOnceOrWhenThePlayerRests)
{
	Text calls;
	auto tells = [&](const char *what) { return [&calls, what] { calls += what; }; };
	EventCenter::Trigger("evt_enter_scene", {"game"});
	PopUpQueue::Add(PopUpQueue::ARRIVAL, tells("early "));
	App::Run(0.8f);
	EXPECT_EQ(calls, "early ");

	PopUpQueue::Add(PopUpQueue::ARRIVAL, tells("late "));
	App::Run(1.5f);
	Input::Press({});
	App::RunFrame(0.025f);
	Input::Release({});
	App::Run(2);
	EXPECT_EQ(calls, "early ") << "he is looking round";
	App::Run(1.5f);
	EXPECT_EQ(calls, "early late ");
}
