/*
 * Checks when windows that nobody asked for may open. Tests queue actions by rank, block the queue
 * through NoticeQueue or an open window, and compare the names noted in the shared text. Tells
 * leaves the screen free, so the next entry can follow, whereas Opens puts up a window that holds
 * the others back until it is destroyed. Most checks come in pairs, one before the wait ends and
 * one after.
 */
#include "client/ui/notices/PopUpQueue.h"
#include "WindowFixture.h"
#include "client/rewards/RewardWindow.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/notices/TextNotice.h"
#include "client/ui/questions/MessageBox.h"

using namespace std;
using namespace Rivu;

struct PopUpQueueTest : WindowFixture {
	// Notes its name when its turn comes, and opens no window.
	function<void()> Tells(const char *name)
	{
		return [this, name] { opened += name + " "s; };
	}

	// Opens a window that stays.
	function<void()> Opens(const char *name)
	{
		return [this, name] {
			opened += name + " "s;
			Popup::Show("slots_rewards", "reward_5")->Get<RewardWindow>()->Fill({.occasion = Occasion::UNASKED});
		};
	}

	// The names of all windows whose turn has come.
	Text opened;
};

TEST_F(PopUpQueueTest, UnaskedWindowsWaitForTheEndOfAShow)
{
	Ref<Node> flyingCoins = NewNode("coins", Popup::Root());
	NoticeQueue::BlockWhileShown(flyingCoins);
	PopUpQueue::Add(PopUpQueue::OFFER, Opens("offer"));
	App::Run(1);
	EXPECT_EQ(opened, "");
	Destroy(flyingCoins);
	App::Run(1);
	EXPECT_EQ(opened, "offer ");
}

TEST_F(PopUpQueueTest, WindowsOpenOneAtATimeByTheirRank)
{
	PopUpQueue::Add(PopUpQueue::OFFER, Opens("offer"));
	PopUpQueue::Add(PopUpQueue::LEVEL_UP, Opens("level"));
	App::Run(4);
	// The level has the higher rank although it was added later. Its window is still open after 4
	// seconds, so the offer keeps waiting.
	EXPECT_EQ(opened, "level ");
	Destroy(FindByName("reward_5"));
	App::Run(1);
	EXPECT_EQ(opened, "level offer ");
}

TEST_F(PopUpQueueTest, TheAnswerToARequestIsAwaitedButNotForEver)
{
	// The request's turn comes but it opens no window, as if its answer were still on the way. The
	// offer is held back at 4 seconds and let through by 7.
	PopUpQueue::AddRequest(PopUpQueue::ARRIVAL, Tells("request"));
	PopUpQueue::Add(PopUpQueue::OFFER, Opens("offer"));
	App::Run(4);
	EXPECT_EQ(opened, "request ");
	App::Run(3);
	EXPECT_EQ(opened, "request offer ");
}

TEST_F(PopUpQueueTest, AQueueGoesWithItsScene)
{
	PopUpQueue::Add(PopUpQueue::NEWS, Opens("news"));
	Enter("lobby");
	App::Run(2);
	EXPECT_EQ(opened, "");
}

TEST_F(PopUpQueueTest, OnlyWindowsWaitForAPlayerWhoIsBusy)
{
	bool isBusy = true;
	Ref<Node> machine = NewNode("machine", Popup::Root());
	Ref<Node> words = FindByName("text_notice");
	NoticeQueue::BlockWhileBusy(machine, [&] { return isBusy; });
	PopUpQueue::Add(PopUpQueue::REWARD, Tells("window"));
	NoticeQueue::AddText(NoticeQueue::HINT, 9, "Raise the bet");

	// The blocker stops windows but not texts, so the hint appears while the reward waits.
	App::Run(1);
	ASSERT_TRUE(words->FindFirst<TextNotice>());
	EXPECT_EQ(words->FindFirst<TextNotice>()->text->text, "Raise the bet");
	App::Run(5);
	EXPECT_EQ(opened, "");

	isBusy = false;
	App::Run(1);
	EXPECT_EQ(opened, "window ");
	// The condition reads a local variable by reference, so the node it is tied to has to go
	// before that variable does.
	DestroyNow(machine);
}

TEST_F(PopUpQueueTest, AtATableRewardsOpenAlsoWhileThePlayerIsBusy)
{
	Ref<Node> table = NewNode("table", Popup::Root());
	// The last argument sets the rank from which entries pass in spite of the block: the reward
	// opens, the offer does not.
	NoticeQueue::BlockWhileBusy(table, [] { return true; }, NoticeQueue::RESULT);
	PopUpQueue::Add(PopUpQueue::OFFER, Tells("offer"));
	PopUpQueue::Add(PopUpQueue::REWARD, Tells("reward"));
	App::Run(2);
	EXPECT_EQ(opened, "reward ");
	DestroyNow(table);
}

TEST_F(PopUpQueueTest, NoOfferOpensRightAfterAClosedWindow)
{
	Input::Press({});
	App::RunFrame(0.025f);
	Input::Release({});

	Ref<MessageBox> ownBox = MessageBox::Inst();
	PopUpQueue::Add(PopUpQueue::REWARD, Tells("reward"));
	for(int i = 0; i < 2; ++i) {
		PopUpQueue::Add(PopUpQueue::OFFER, [&] {
			opened += "offer ";
			// Gives the offer a window of its own that closes by itself after a second, in
			// contrast to the box that was open before.
			Destroy(MessageBox::Inst()->node, 1);
		});
	}

	App::Run(1);
	DestroyNow(ownBox->node);
	App::Run(3);
	// The offer is still waiting 3 seconds after the box was closed, while the reward was not
	// delayed that long. By 9 seconds the first offer has come.
	EXPECT_EQ(opened, "reward ");
	App::Run(6);
	EXPECT_EQ(opened, "reward offer ");
	App::Run(1);
	EXPECT_EQ(opened, "reward offer offer ") << "what has come by itself makes nobody wait";
}

TEST_F(PopUpQueueTest, GreetingsOpenAtOnceOrWhenThePlayerRests)
{
	EventCenter::Trigger("evt_enter_scene", {"game"});
	PopUpQueue::Add(PopUpQueue::ARRIVAL, Tells("early"));
	App::Run(0.8f);
	EXPECT_EQ(opened, "early ");

	PopUpQueue::Add(PopUpQueue::ARRIVAL, Tells("late"));
	App::Run(1.5f);
	Input::Press({});
	App::RunFrame(0.025f);
	Input::Release({});
	// The greeting has now waited for 3.5 seconds in all, but only 2 since the tap. As it opens
	// 1.5 seconds later, the rest is counted from the last touch.
	App::Run(2);
	EXPECT_EQ(opened, "early ") << "the player looks round";
	App::Run(1.5f);
	EXPECT_EQ(opened, "early late ");
}
