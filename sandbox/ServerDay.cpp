/*
 * Stores a day's notes in the account under a stamp with the day number, in two slots: TODAY for
 * the latest day and DAY_BEFORE for an older one. Reads and writes both start from NotesOf, which
 * goes by the stamp and not by the slot, and SaveNotes then picks the slot to write.
 */
#include "ServerDay.h"

using namespace std;

namespace Rivu {
namespace {
	const Note<Json> DAY_BEFORE{"dayBefore"};

	// The day to which notes belong; none when there are no notes.
	optional<int64_t> DayOf(const Json &notes) { return notes ? optional(notes.At("day").As<int64_t>()) : nullopt; }
}

void ServerDay::AddToTask(Account &account, double now, Task task, int64_t count)
{
	Write(account, now, Note<int64_t>{to_string(task)}, TaskProgress(account, now, task) + count);
}

int64_t ServerDay::TaskProgress(const Account &account, double now, Task task)
{
	return Read(account, now, Note<int64_t>{to_string(task)});
}

int64_t ServerDay::OfferEnd(const Account &account, double now, const Note<int64_t> &end, int64_t seconds)
{
	// A stored end of 1600 stays 1600 when now is 5000 and seconds is 600, so an offer that has
	// run out does not start again.
	const int64_t latest = int64_t(now) + seconds;
	return account.Has(end) ? min(account.Read(end), latest) : latest;
}

int64_t ServerDay::StartOffer(Account &account, double now, const Note<int64_t> &end, int64_t seconds)
{
	account.Write(end, OfferEnd(account, now, end, seconds));
	return account.Read(end);
}

double ServerDay::LastActiveDayStart(const Account &account, double now)
{
	for(const Note<Json> *savedDay : {&TODAY, &DAY_BEFORE}) {
		if(optional<int64_t> day = DayOf(account.Read(*savedDay)); day && *day < DayNumber(now))
			return double(*day * DAY_SECONDS);
	}
	return 0;
}

Json ServerDay::NotesOf(const Account &account, double now)
{
	for(const Note<Json> *savedDay : {&TODAY, &DAY_BEFORE}) {
		if(Json notes = account.Read(*savedDay); DayOf(notes) == DayNumber(now))
			return notes;
	}
	// The stamp must be there from the start, since SaveNotes dereferences the day without a
	// check.
	return {{"day", DayNumber(now)}};
}

void ServerDay::SaveNotes(Account &account, const Json &notes)
{
	const Json latest = account.Read(TODAY);
	const int64_t day = *DayOf(notes);
	const int64_t latestDay = DayOf(latest).value_or(day);
	// Notes of day 101 push those of day 100 into DAY_BEFORE. Notes of day 100 that come when
	// TODAY holds day 101 leave TODAY alone.
	if(latestDay < day)
		account.Write(DAY_BEFORE, latest);
	account.Write(latestDay > day ? DAY_BEFORE : TODAY, notes);
}
}
