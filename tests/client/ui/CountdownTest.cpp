/*
 * Starts a countdown with an end in the past and with none at all, and counts how often its
 * callback runs.
 */
#include "client/ui/widgets/Countdown.h"

#include "client/View.h"
#include "client/core/ServerClock.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

// An offer can end between the server's message and its window.
TEST(Countdown, ReportsAnEndThatHasPassedAndNoneWithoutATime)
{
	// Static, because the callback is a plain function pointer and can't capture anything.
	static int ends;
	ends = 0;
	Stage stage;
	Clock::Freeze(1'700'000'000'000);
	Ref<Node> window =
		stage.Show("  /offer: { Countdown: { time: left, text: left }, /left: { Label: { fontSize: 20 }, size: [100, 30] } }\n");
	Ref<Countdown> countdown = window->Find("offer")->Get<Countdown>();

	auto endsAfter = [&](Moment end) {
		countdown->StartUntil(end, +[] { ++ends; });
		// Several frames, so that an end reported twice would be counted.
		for(int i = 0; i < 3; ++i)
			App::RunFrame(1);
		return exchange(ends, 0);
	};

	EXPECT_EQ(endsAfter(ServerClock::NowSeconds() - 5), 1);
	EXPECT_EQ(endsAfter(Moment::NONE), 0);
}
