/*
 * Keeps artifact levels in the player's notes, raises them for items, and once a day fills the
 * purse up to a least sum set by the level of BELL.
 */
#include "Artifacts.h"

#include "Noted.h"
#include "Today.h"

namespace Rivu {
namespace {
	Text Note(int id) { return "artifact" + std::to_string(id); }
}

int Artifacts::Level(const Books &books, int id) { return Noted<int>(books, Note(id)); }

bool Artifacts::Raise(Books &books, int id)
{
	// Pay comes last, so nothing is taken for an id out of range or at the highest level.
	if(id < BELL || id > WING || Level(books, id) == HIGHEST || !books.Pay(Books::Item(id), Needed(books, id)))
		return false;
	books.notes.Set(Note(id), Level(books, id) + 1);
	return true;
}

void Artifacts::Greet(Books &books, double now)
{
	constexpr int64_t EACH = 50000;
	// Level 3 gives 150000: a purse of 120000 is set to that, a fuller one stays.
	int64_t least = EACH * Level(books, BELL);
	if(Today::Has(books, now, "greeted"))
		return;
	books.notes.Set("greeted", Today::Number(now));
	if(books.Coins() < least)
		books.Set(Books::COINS, least);
}
}
