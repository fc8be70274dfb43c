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
	auto startRetrying = [&] { RequestRetry::StartRetrying(node, {screen.Get(), &Screen::Ask}, {screen.Get(), &Screen::Back}); };

	startRetrying();
	App::Run(16);
	EXPECT_EQ(screen->requests, 2);
	RequestRetry::StopRetrying(node);
	App::Run(30);
	EXPECT_EQ(screen->returns, 0) << "the answer was there";

	startRetrying();
	App::Run(30);
	EXPECT_EQ(screen->returns, 1);
}
