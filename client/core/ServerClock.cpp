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
		serverStartTime = ToInt64(startTime * 1000);
}

double ServerClock::GetServerTimeElapse(double serverNowTime)
{
	if(serverNowTime > 0)
		return serverNowTime - double(serverStartTime) * 0.001;
	return double(NowMillis() - serverStartTime) * 0.001;
}
}
