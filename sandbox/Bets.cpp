#include "Bets.h"

#include "GameRules.h"
#include "ReadNote.h"

namespace Rivu {
namespace {
	constexpr const char *PLAYED_BET = "playedBet";
}

int64_t Bets::Bearable(const Books &books, int64_t last)
{
	constexpr int BETS_IN_PURSE = 150;
	return last && books.Coins() / last >= GameRules::PURSE_LASTS ? last : books.Coins() / BETS_IN_PURSE;
}

int64_t Bets::Played(const Books &books) { return Within(Bearable(books, ReadNote<int64_t>(books, PLAYED_BET))); }

int64_t Bets::Within(int64_t most)
{
	int64_t bet = LOWEST;
	for(int64_t decade = LOWEST; decade <= most; decade *= 10)
		for(int64_t step : {1, 2, 5})
			if(decade * step <= most)
				bet = decade * step;
	return bet;
}

void Bets::Note(Books &books, int64_t bet, int64_t lowest)
{
	if(bet > lowest || bet < ReadNote(books, PLAYED_BET, INT64_MAX))
		books.notes.Set(PLAYED_BET, bet);
}
}
