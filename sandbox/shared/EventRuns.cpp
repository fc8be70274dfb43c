/*
 * Notes for each registered event when the run began to which the account's values belong, and
 * calls the event's renewal once that start differs from the current one.
 */
#include "EventRuns.h"

#include "sandbox/calendar/Timetable.h"

using namespace std;

namespace Rivu {
namespace {
	// For each event, the start of the run to which its values belong.
	const SavedValue<Json> RUN_START_TIMES{"runStartTimes", Json::Object()};

	map<Text, EventRuns::Renewal> &Renewals()
	{
		// Created on first use, so that a registration during static initialisation already finds
		// the map.
		static map<Text, EventRuns::Renewal> renewals;
		return renewals;
	}
}

bool EventRuns::Register(const char *event, Renewal renew) { return Renewals().emplace(event, renew).second; }

void EventRuns::Renew(Sandbox &server)
{
	Json startTimes = server.account.Read(RUN_START_TIMES);
	for(const auto &[event, renew] : Renewals()) {
		const auto run = Timetable::CurrentRun(server.account, server.Now(), event);
		const int64_t startTime = run.value_or(Timetable::Run()).startTime;
		// An event without a noted start is not renewed: its start is only stored for the next
		// check.
		const bool isOther = startTimes.Has(event) && startTimes.At(event).As<int64_t>() != startTime;
		startTimes.Set(event, startTime);
		if(isOther)
			renew(server);
	}
	server.account.Write(RUN_START_TIMES, startTimes);
}
}
