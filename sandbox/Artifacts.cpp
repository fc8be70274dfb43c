#include "Artifacts.h"

#include "Today.h"

namespace Rivu {
namespace {
	Text Note(int id) { return "artifact" + std::to_string(id); }
}

int Artifacts::Level(const Books &books, int id)
{
	int32_t level = 0;
	ReadMember(books.notes, false, Note(id), level);
	return level;
}

bool Artifacts::Raise(Books &books, int id)
{
	if(id < BELL || id > WING || Level(books, id) == HIGHEST || !books.Pay(Books::Item(id), Needed(books, id)))
		return false;
	books.notes.Set(Note(id), Level(books, id) + 1);
	return true;
}

void Artifacts::Greet(Books &books, double now)
{
	constexpr int64_t EACH = 50000;
	int64_t day = Today::Number(now), last = 0, least = EACH * Level(books, BELL);
	ReadMember(books.notes, false, "greeted", last);
	if(day == last)
		return;
	books.notes.Set("greeted", day);
	if(books.Coins() < least)
		books.Set(Books::COINS, least);
}
}
