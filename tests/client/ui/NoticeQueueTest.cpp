/*
 * Checks the order in which notices appear and what keeps them back. A test adds notices with a
 * place, a rank and a time for which they stay worth telling, lets frames run and compares the
 * names noted in the shared text. A notice notes its name when the queue calls it, so the text
 * shows the real order and not the order of adding.
 */
#include "client/ui/notices/NoticeQueue.h"
#include "WindowFixture.h"
#include "client/ui/notices/PopUpQueue.h"

using namespace std;
using namespace Rivu;

struct NoticeQueueTest : WindowFixture {
	void SetUp() override
	{
		constexpr float QUIET_SECONDS = 1;
		WindowFixture::SetUp();
		App::Run(QUIET_SECONDS);
	}

	// A notice that stands for so long.
	function<Ref<Node>(Ref<Node>)> Notice(const char *name, float seconds = 2)
	{
		// The queue calls this when the turn comes and passes the place. The returned node stands
		// for the notice, and its destruction after the given seconds ends it.
		return [this, name, seconds](Ref<Node> place) {
			shown += name + " "s;
			Ref<Node> notice = NewNode(name, place);
			Destroy(notice, seconds);
			return notice;
		};
	}

	// The names of all notices so far.
	Text shown;
};

TEST_F(NoticeQueueTest, WhatMattersMostComesFirst)
{
	// The goal is added first but waits, although its place is a different one: the level takes
	// seconds 0 to 2, so only the check at 3 finds the goal.
	NoticeQueue::Add("goal", NoticeQueue::NEWS, NoticeQueue::ALWAYS, Notice("goal"));
	NoticeQueue::Add("ribbon", NoticeQueue::LEVEL_UP, NoticeQueue::ALWAYS, Notice("level"));
	NoticeQueue::Add("elsewhere", NoticeQueue::REWARD, NoticeQueue::ALWAYS, Notice("without a place"));
	App::Run(1);
	EXPECT_EQ(shown, "level ");
	App::Run(2);
	EXPECT_EQ(shown, "level goal ");
}

TEST_F(NoticeQueueTest, NewsRunBesideWhatAsksForAttention)
{
	NoticeQueue::Add("ribbon", NoticeQueue::LEVEL_UP, NoticeQueue::ALWAYS, Notice("level"));
	NoticeQueue::Add("ticker", NoticeQueue::HINT, 60, Notice("news"));
	App::Run(1);
	EXPECT_EQ(shown, "level news ");
}

TEST_F(NoticeQueueTest, WhatHasBecomeLateOrUntrueIsNotTold)
{
	NoticeQueue::Add("ribbon", NoticeQueue::LEVEL_UP, NoticeQueue::ALWAYS, Notice("level"));
	// Worth telling for 1 second only, while the notice before it stands for 2, so its turn comes
	// too late.
	NoticeQueue::Add("ribbon", NoticeQueue::ARRIVAL, 1, Notice("late"));
	// An empty Ref says that there is nothing to show any more, and the queue goes on to the next.
	NoticeQueue::Add("ribbon", NoticeQueue::HINT, 60, [](Ref<Node>) { return Ref<Node>(); });
	NoticeQueue::Add("ribbon", NoticeQueue::HINT, 60, Notice("hint"));
	App::Run(5);
	EXPECT_EQ(shown, "level hint ");
}

TEST_F(NoticeQueueTest, AHiddenPlaceMakesWayForTheNext)
{
	NoticeQueue::Add("ticker", NoticeQueue::HINT, 60, Notice("news", 9));
	NoticeQueue::Add("ribbon", NoticeQueue::HINT, 60, Notice("hint", 9));
	App::Run(1);
	ASSERT_EQ(shown, "news hint ");

	// Both notices would stand for 9 seconds, so only hiding the place can have ended the hint and
	// let the window open. The news in the ticker does not hold the window up.
	FindByName("ribbon")->SetActive(false);
	bool isWindowOpen = false;
	PopUpQueue::Add(PopUpQueue::OFFER, [&] { isWindowOpen = true; });
	App::Run(1);
	EXPECT_FALSE(FindByName("hint"));
	EXPECT_TRUE(isWindowOpen);
	EXPECT_TRUE(FindByName("news"));
}
