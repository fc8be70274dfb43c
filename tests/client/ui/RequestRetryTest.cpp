#include "client/ui/requests/RequestRetry.h"
#include "WindowFixture.h"

using namespace std;
using namespace Rivu;

using RequestRetryTest = WindowFixture;

TEST_F(RequestRetryTest, AScreenWithoutAnswerAsksAgainAndLeadsBack)
{
	struct Screen : Shared {
		void Ask() { ++asked; }
		void Back() { ++led; }
		int asked = 0, led = 0;
	};

	Enter("lobby");
	Obj<Screen> screen = New<Screen>();
	Ref<Node> node = NewNode("screen", Popup::Root());
	auto wait = [&] { RequestRetry::StartRetrying(node, {screen.Get(), &Screen::Ask}, {screen.Get(), &Screen::Back}); };

	wait();
	App::Run(16);
	EXPECT_EQ(screen->asked, 2);
	RequestRetry::StopRetrying(node);
	App::Run(30);
	EXPECT_EQ(screen->led, 0) << "the answer was there";

	wait();
	App::Run(30);
	EXPECT_EQ(screen->led, 1);
}
