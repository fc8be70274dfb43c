#include "client/ui/notices/NoticeQueue.h"
#include "WindowFixture.h"
#include "client/ui/notices/PopUpQueue.h"

using namespace std;
using namespace Rivu;
using NoticeQueueTest = WindowFixture;

TEST_F(NoticeQueueTest, NoticesComeOneAfterTheOther)
{
	// Notices come only after a quiet moment.
	App::Run(1);
	Text calls;

	auto showsNotice = [&](const char *what, float seconds) {
		return [&calls, what, seconds](Ref<Node> at) {
			calls += what;
			Ref<Node> shown = NewNode(what, at);
			Destroy(shown, seconds);
			return shown;
		};
	};

	NoticeQueue::Add("goal", NoticeQueue::NEWS, NoticeQueue::ALWAYS, showsNotice("goal ", 2));
	NoticeQueue::Add("ribbon", NoticeQueue::ARRIVAL, 1, showsNotice("late ", 2));
	NoticeQueue::Add("ribbon", NoticeQueue::LEVEL_UP, NoticeQueue::ALWAYS, showsNotice("level ", 2));
	NoticeQueue::Add("elsewhere", NoticeQueue::REWARD, NoticeQueue::ALWAYS, showsNotice("nowhere ", 2));
	NoticeQueue::Add("ticker", NoticeQueue::HINT, 60, showsNotice("news ", 9));

	App::Run(1);
	EXPECT_EQ(calls, "level news ") << "news run beside what asks for attention";
	App::Run(2);
	EXPECT_EQ(calls, "level news goal ") << "what has become late is not told";

	NoticeQueue::Add("ribbon", NoticeQueue::HINT, 60, [&](Ref<Node>) -> Ref<Node> {
		calls += "no longer so ";
		return nullptr;
	});
	NoticeQueue::Add("ribbon", NoticeQueue::HINT, 60, showsNotice("hint ", 9));
	App::Run(2.5f);
	EXPECT_EQ(calls, "level news goal no longer so hint ");

	// Hiding the place of a notice removes the notice.
	FindByName("ribbon")->SetActive(false);
	PopUpQueue::Add(PopUpQueue::OFFER, [&] { calls += "window "; });
	App::Run(1);
	EXPECT_FALSE(FindByName("hint "));
	EXPECT_EQ(calls, "level news goal no longer so hint window ");
	EXPECT_TRUE(FindByName("news "));
}
