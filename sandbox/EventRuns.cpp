/*
 * Remembers in one note when the run of each registered event began, and calls the event's renewal
 * once that start time differs.
 */
#include "EventRuns.h"

#include "Timetable.h"

using namespace std;

namespace Rivu {
namespace {
	// When the run of each event began that the notes belong to.
	const Note<Json> RUN_START_TIMES{"runs", Json::Object()};

	map<Text, EventRuns::Renewal> &Renewals()
	{
		static map<Text, EventRuns::Renewal> renewals;
		return renewals;
	}
}

bool EventRuns::Register(const char *event, Renewal renew) { return Renewals().emplace(event, renew).second; }

void EventRuns::Renew(Sandbox &server)
{
	Json startTimes = server.account.Read(RUN_START_TIMES);
	for(const auto &[event, renew] : Renewals()) {
		// Without a current run the start time of a default Run stands in.
		const int64_t present = Timetable::CurrentRun(server.account, server.Now(), event).value_or(Timetable::Run()).startTime;
		// An event that has no start time yet is only noted, not renewed.
		const bool isOther = startTimes.Has(event) && startTimes.At(event).As<int64_t>() != present;
		startTimes.Set(event, present);
		if(isOther)
			renew(server);
	}
	server.account.Write(RUN_START_TIMES, startTimes);
}
}
