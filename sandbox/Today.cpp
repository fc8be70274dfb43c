/*
 * Keeps a counter for each task in notes stamped with the day. Notes with another day's stamp are
 * passed over, so counting starts afresh without a reset.
 */
#include "Today.h"

namespace Rivu {
Json Today::Notes(const Books &books, double now)
{
	Json notes = books.notes.At("today");
	int64_t day = Number(now);
	return notes && notes.At("day").As<int64_t>() == day ? notes : Json{{"day", day}};
}

int64_t Today::Done(const Books &books, double now, int task)
{
	int64_t done = 0;
	ReadMember(Notes(books, now), false, std::to_string(task), done);
	return done;
}

void Today::Count(Books &books, double now, Task task, int64_t by)
{
	Json notes = Notes(books, now);
	// Done reads from books, so a count must be stored by Keep before the next one can build on
	// it.
	notes.Set(std::to_string(task), Done(books, now, task) + by);
	Keep(books, notes);
}
}
