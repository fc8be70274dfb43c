#include "PiggyBank.h"

#include "Cashier.h"
#include "GameRules.h"
#include "Levels.h"
#include "ReadNote.h"
#include "Relics.h"

namespace Rivu {
namespace {
	constexpr const char *BOUGHT = "piggy_bank", *SAVED = "piggySaved";
	// One coin in so many; there are some in a new one, and it holds no more than that.
	constexpr int64_t SHARE = 40, FIRST = 100'000, HOLDS = 600'000;
}

int64_t PiggyBank::Saved(const Books &books) { return std::min(FIRST + ReadNote<int64_t>(books, SAVED) / SHARE, Levels::Bought(books, HOLDS)); }
int PiggyBank::Price(const Books &books) { return ReadNote<int>(books, BOUGHT) ? 120 : GameRules::FIRST_MONEY_BOX; }
void PiggyBank::Save(Books &books, int64_t stake) { books.notes.Set(SAVED, ReadNote<int64_t>(books, SAVED) + stake); }

bool PiggyBank::Buy(Sandbox &server)
{
	Books &books = server.books;
	return server.At<Cashier>().Buy({.price = Price(books), .content = {{"chip", Relics::Purchase(books, Saved(books))}}, .handOver = [&books] {
		books.notes.Set(BOUGHT, ReadNote<int>(books, BOUGHT) + 1);
		books.notes.Set(SAVED, 0);
	}});
}
}
