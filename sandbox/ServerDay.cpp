#include "ServerDay.h"

namespace Rivu {
static constexpr const char *DAY_BEFORE = "dayBefore";

Json ServerDay::Notes(const Books &books, double now)
{
	int64_t day = Number(now);
	for(const char *kept : {"today", DAY_BEFORE})
		if(Json notes = books.notes.At(kept); notes && notes.At("day").As<int64_t>() == day)
			return notes;
	return {{"day", day}};
}

void ServerDay::Keep(Books &books, const Json &notes)
{
	Json before = books.notes.At("today");
	int64_t day = notes.At("day").As<int64_t>(), last = before ? before.At("day").As<int64_t>() : day;
	if(last < day)
		books.notes.Set(DAY_BEFORE, before);
	books.notes.Set(last > day ? DAY_BEFORE : "today", notes);
}

double ServerDay::Before(const Books &books, double now)
{
	for(const char *kept : {"today", DAY_BEFORE})
		if(Json notes = books.notes.At(kept); notes && notes.At("day").As<int64_t>() < Number(now))
			return double(notes.At("day").As<int64_t>() * DAY);
	return 0;
}

int64_t ServerDay::EndOf(Books &books, double now, const Text &note, int64_t lasts)
{
	int64_t latest = int64_t(now) + lasts;
	if(!books.notes.Has(note) || books.notes.At(note).As<int64_t>() > latest)
		books.notes.Set(note, latest);
	return books.notes.At(note).As<int64_t>();
}

int64_t ServerDay::Done(const Books &books, double now, int task)
{
	int64_t done = 0;
	ReadMember(Notes(books, now), std::to_string(task), done);
	return done;
}

void ServerDay::Count(Books &books, double now, Task task, int64_t by)
{
	Json notes = Notes(books, now);
	notes.Set(std::to_string(task), Done(books, now, task) + by);
	Keep(books, notes);
}
}
