/*
 * Stores notes under the number of their day, in one slot for the latest day and one for an
 * earlier day. Notes are read from a slot only when its day equals that of the given time, so
 * counters begin anew without a reset. Saving moves the old notes aside before a newer day takes
 * their place.
 */
#include "DayNotes.h"

#include "ServerDay.h"

using namespace std;

namespace Rivu {
namespace {
	const Note<Json> DAY_BEFORE{"dayBefore"};

	// The day to which notes belong; none when there are no notes.
	optional<int64_t> DayOf(const Json &notes) { return notes ? optional(notes.At("day").As<int64_t>()) : nullopt; }
}

void DayNotes::Count(Account &account, double now, Counter counter, int64_t added)
{
	Write(account, now, Note<int64_t>{to_string(counter)}, CountOf(account, now, counter) + added);
}

int64_t DayNotes::CountOf(const Account &account, double now, Counter counter)
{
	return Read(account, now, Note<int64_t>{to_string(counter)});
}

optional<double> DayNotes::LastActiveDayStart(const Account &account, double now)
{
	for(const Note<Json> *savedDay : {&TODAY, &DAY_BEFORE}) {
		if(optional<int64_t> day = DayOf(account.Read(*savedDay)); day && *day < ServerDay::DayNumber(now))
			return double(*day * ServerDay::DAY_SECONDS);
	}
	return {};
}

Json DayNotes::NotesOf(const Account &account, double now)
{
	for(const Note<Json> *savedDay : {&TODAY, &DAY_BEFORE}) {
		if(Json notes = account.Read(*savedDay); DayOf(notes) == ServerDay::DayNumber(now))
			return notes;
	}
	return {{"day", ServerDay::DayNumber(now)}};
}

void DayNotes::SaveNotes(Account &account, const Json &notes)
{
	const Json latest = account.Read(TODAY);
	const int64_t day = *DayOf(notes);
	// On the first save, the day counts as its own latest, so nothing is moved and the notes go to
	// TODAY.
	const int64_t latestDay = DayOf(latest).value_or(day);
	if(latestDay < day)
		account.Write(DAY_BEFORE, latest);
	account.Write(latestDay > day ? DAY_BEFORE : TODAY, notes);
}
}
