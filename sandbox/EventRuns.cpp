#include "EventRuns.h"

#include "ReadNote.h"
#include "Timetable.h"

using namespace std;

namespace Rivu {
namespace {
	map<Text, EventRuns::Renewal> &Renewals()
	{
		static map<Text, EventRuns::Renewal> known;
		return known;
	}
}

bool EventRuns::Register(const char *event, Renewal renew) { return Renewals().emplace(event, renew).second; }

void EventRuns::Renew(Sandbox &server)
{
	constexpr const char *NOTE = "runs";
	Json runs = ReadNote(server.account, NOTE, Json::Object());
	for(const auto &[event, renew] : Renewals()) {
		int64_t begins = Timetable::CurrentRun(server.account, server.Now(), event).value_or(Timetable::Run()).begins;
		bool isOther = runs.Has(event) && runs.At(event).As<int64_t>() != begins;
		runs.Set(event, begins);
		if(isOther)
			renew(server);
	}
	server.account.notes.Set(NOTE, runs);
}
}
