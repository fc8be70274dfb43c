/*
 * Checks that an unanswered request is repeated for a while, and that it ends in a single way back
 * unless it is stopped.
 */
#include "client/ui/requests/RequestRetry.h"
#include "WindowFixture.h"

using namespace std;
using namespace Rivu;

using RequestRetryTest = WindowFixture;

TEST_F(RequestRetryTest, AScreenWithoutAnswerAsksAgainAndLeadsBack)
{
	struct Screen : Shared {
		void Ask() { ++requests; }
		void Back() { ++returns; }
		int requests = 0, returns = 0;
	};

	Enter("lobby");
	Obj<Screen> screen = New<Screen>();
	Ref<Node> node = NewNode("screen", Popup::Root());
	auto send = [&] { RequestRetry::SendWithRetries(node, {screen.Get(), &Screen::Ask}, {screen.Get(), &Screen::Back}); };

	send();
	EXPECT_EQ(screen->requests, 1);
	// The first request and two repeats make three. Stopping now must also call off the way back.
	App::Run(16);
	EXPECT_EQ(screen->requests, 3);
	RequestRetry::StopRetrying(node);
	App::Run(30);
	EXPECT_EQ(screen->returns, 0) << "the answer was there";

	send();
	App::Run(30);
	EXPECT_EQ(screen->returns, 1);
}
