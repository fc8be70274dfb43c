/*
 * Keeps the server's time as an offset to the device's clock, so that it runs on between messages.
 */
#include "ServerClock.h"

#include "engine/core/Maths.h"

using namespace std;

namespace Rivu {
// A message without a time leaves the clock as it is.
void ServerClock::SetServerTime(double serverNowTime)
{
	if(serverNowTime > 0)
		timeDifferences = ToInt64(serverNowTime * 1000) - Clock::UnixMillis();
}

void ServerClock::SetServerTime(double serverNowTime, double startTime)
{
	SetServerTime(serverNowTime);
	if(startTime > 0)
		serverStartMillis = ToInt64(startTime * 1000);
}

double ServerClock::GetServerTimeElapse(double serverNowTime)
{
	// The start is kept in milliseconds: 1000.5 with a start of 1000000 gives 0.5.
	if(serverNowTime > 0)
		return serverNowTime - double(serverStartMillis) * 0.001;
	return double(NowMillis() - serverStartMillis) * 0.001;
}
}
