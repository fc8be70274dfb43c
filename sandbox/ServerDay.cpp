#include "ServerDay.h"

namespace Rivu {
static constexpr const char *DAY_BEFORE = "dayBefore";

Json ServerDay::NotesOfToday(const Account &account, double now)
{
	int64_t day = DayNumber(now);
	for(const char *kept : {"today", DAY_BEFORE})
		if(Json notes = account.notes.At(kept); notes && notes.At("day").As<int64_t>() == day)
			return notes.Clone();
	return {{"day", day}};
}

void ServerDay::SaveNotes(Account &account, const Json &notes)
{
	Json before = account.notes.At("today");
	int64_t day = notes.At("day").As<int64_t>(), last = before ? before.At("day").As<int64_t>() : day;
	if(last < day)
		account.notes.Set(DAY_BEFORE, before);
	account.notes.Set(last > day ? DAY_BEFORE : "today", notes);
}

double ServerDay::LastActiveDay(const Account &account, double now)
{
	for(const char *kept : {"today", DAY_BEFORE})
		if(Json notes = account.notes.At(kept); notes && notes.At("day").As<int64_t>() < DayNumber(now))
			return double(notes.At("day").As<int64_t>() * DAY);
	return 0;
}

int64_t ServerDay::OfferEnd(const Account &account, double now, const Text &note, int64_t lasts)
{
	int64_t latest = int64_t(now) + lasts;
	return account.notes.Has(note) ? std::min(account.notes.At(note).As<int64_t>(), latest) : latest;
}

int64_t ServerDay::StartOffer(Account &account, double now, const Text &note, int64_t lasts)
{
	int64_t end = OfferEnd(account, now, note, lasts);
	account.notes.Set(note, end);
	return end;
}

int64_t ServerDay::TaskCount(const Account &account, double now, int task)
{
	int64_t done = 0;
	ReadMember(NotesOfToday(account, now), std::to_string(task), done);
	return done;
}

void ServerDay::CountTask(Account &account, double now, Task task, int64_t by)
{
	Json notes = NotesOfToday(account, now);
	notes.Set(std::to_string(task), TaskCount(account, now, task) + by);
	SaveNotes(account, notes);
}
}
