#include "FirstBeastVisit.h"

#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"

using namespace std;

namespace Rivu {
namespace {
	// The last day on which the player has met the beast.
	const SavedValue<int64_t> LAST_BEAST_DAY{"lastBeastDay"};
	// When the player sat down, or asked for the beast.
	const SavedValue<int64_t> BEAST_WAIT_START{"beastWaitStart"};
}

bool FirstBeastVisit::IsDue(const Account &account, double now)
{
	return Timetable::AppliesTo(account) && !ServerDay::WasDoneToday(account, now, LAST_BEAST_DAY);
}

void FirstBeastVisit::MarkMet(Account &account, double now) { ServerDay::MarkDone(account, now, LAST_BEAST_DAY); }

void FirstBeastVisit::Plan(Account &account, double now)
{
	if(IsDue(account, now))
		account.Write(BEAST_WAIT_START, int64_t(now));
}

// A full minute, as it is announced.
optional<double> FirstBeastVisit::PlannedTime(const Account &account, double now)
{
	constexpr double DELAY_SECONDS = 340;
	constexpr double MINUTE = 60;
	const auto waitingSince = double(account.Read(BEAST_WAIT_START));
	const bool isOfToday = ServerDay::DayNumber(waitingSince) == ServerDay::DayNumber(now);
	return isOfToday ? optional(ceil((waitingSince + DELAY_SECONDS) / MINUTE) * MINUTE) : nullopt;
}

double FirstBeastVisit::NextVisitTime(const Account &account, double now, double scheduledTime)
{
	constexpr double SHORT_DELAY_SECONDS = 20, SECONDS_BETWEEN = 480;
	if(!IsDue(account, now))
		return scheduledTime;
	const optional<double> planned = PlannedTime(account, now);
	const double first = planned > now ? *planned : now + SHORT_DELAY_SECONDS;
	// Shortly before the scheduled visit there is no other one.
	return first + SECONDS_BETWEEN <= scheduledTime ? first : scheduledTime;
}
}
