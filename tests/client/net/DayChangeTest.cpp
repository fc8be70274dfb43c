/*
 * Lets the server's clock pass midnight and records, in one string, the order in which the day
 * event and the requests that follow it come. The listener is registered twice, and still each of
 * them may come only once.
 */
#include "client/net/DayChange.h"

#include "client/core/EventCenter.h"
#include "client/core/ServerClock.h"
#include "client/net/LocalServer.h"
#include "client/net/NetCenter.h"
#include "engine/core/Clock.h"
#include "engine/scene/App.h"

using namespace Rivu;

namespace {
struct DayRecorder : LocalServer {
	// Other code may send requests at midnight, too.
	void OnRequest(const Json &request) override
	{
		if(Text action = request.At("params").At("action").ToText(); action == "update_lottery_types" || action == "new_activity")
			heard += action + " ";
	}

	void OnDay(Args) { heard += "day "; }
	Text heard;
};
}

TEST(DayChange, ReachesARepeatedListenerOnce)
{
	// Requests that an earlier scene has left.
	LoadScene("none");
	App::Run(0.1f);

	const double lateEvening = DateTime{2026, 3, 7, 23, 59, 58}.LocalToUnix();
	Clock::Freeze(int64_t(lateEvening * 1000));
	ServerClock::SetServerTime(lateEvening);

	Obj<DayRecorder> server = New<DayRecorder>();
	NetCenter::UseLocalServer(server);
	EventCenter::Listen("NEXT_DAY_TRIGGER", {server.Get(), &DayRecorder::OnDay});
	DayChange::ListenNextDay();
	DayChange::ListenNextDay();

	// The clock started at 23:59:58. After 6.8 seconds it is 4.8 seconds past midnight and nothing
	// has happened yet; at 8 seconds, 6 past midnight, all three have come.
	App::Run(6.8f);
	EXPECT_EQ(server->heard, "");
	App::Run(1.2f);
	EXPECT_EQ(server->heard, "day update_lottery_types new_activity ");
	App::Run(5);
	EXPECT_EQ(server->heard, "day update_lottery_types new_activity ");

	// The recorder ends with this test, so it must not stay registered.
	EventCenter::Ignore("NEXT_DAY_TRIGGER", {server.Get(), &DayRecorder::OnDay});
}
