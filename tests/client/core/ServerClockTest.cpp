/*
 * Freezes the device's clock, so that the server's lead can be checked to the millisecond.
 */
#include "client/core/ServerClock.h"

#include "engine/core/Clock.h"

using namespace std;
using namespace Rivu;

TEST(ServerClock, RunsBesideTheDevices)
{
	Clock::Freeze(1'700'000'000'000);
	ServerClock::SetServerTime(1'700'000'000.5, 1'699'999'000);
	EXPECT_EQ(ServerClock::NowMillis() - Clock::UnixMillis(), 500);
	EXPECT_EQ(ServerClock::GetServerTimeElapse(), 1000.5);
	// The given time replaces the present one: 1'699'999'010 - 1'699'999'000 = 10 seconds after
	// the start.
	EXPECT_EQ(ServerClock::GetServerTimeElapse(1'699'999'010), 10);
	ServerClock::SetServerTime(1'700'000'001, 0);
	EXPECT_EQ(ServerClock::GetServerStartTime(), 1'699'999'000'000) << "a start that is not told stays";
}
