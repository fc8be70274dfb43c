/*
 * Reads the saved feast progress and empties an earlier day's purchases, in the returned copy
 * only; saving is the caller's part.
 */
#include "FeastProgress.h"

#include "sandbox/calendar/ServerDay.h"

namespace Rivu {
FeastProgress FeastProgress::At(const Account &account, double now)
{
	FeastProgress feast = account.Read(Saved::FEAST);
	if(feast.day != ServerDay::DayNumber(now)) {
		feast.day = ServerDay::DayNumber(now);
		feast.boughtToday = Json::Object();
	}
	return feast;
}
}
