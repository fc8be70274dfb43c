/*
 * Shows and sells a piggy bank that holds more after each purchase. One note counts the purchases:
 * the info answer reads it to quote the coins, and the sale reads it for the payout and then
 * raises it. Requests from the lobby and from a table share both functions.
 */
#include "Answer.h"
#include "Artifacts.h"
#include "Noted.h"

namespace Rivu {
namespace {
	constexpr int PRICE = 60;
	constexpr int64_t FIRST = 100000;
	constexpr const char *NOTE = "piggy_bank";

	// Every purchase begins a larger one.
	int64_t Bought(const Books &books) { return Noted<int64_t>(books, NOTE); }
	Json Info(const Books &books) { return {{"action", "piggy_bank_get_info"}, {"code", 0}, {"info", {{"price", PRICE}, {"chip_cnt", FIRST * (1 + Bought(books))}}}}; }
	Json Sell(Books &books)
	{
		bool isPaid = books.Pay(Books::COUPONS, PRICE);
		if(isPaid) {
			books.Add(Books::COINS, Artifacts::Purchase(books, FIRST * (1 + Bought(books))));
			// Raised after the payout was worked out from the old count: the first sale is based
			// on 100000 coins, the second on 200000.
			books.notes.Set(NOTE, Bought(books) + 1);
		}
		return {{"action", "piggy_bank_buy"}, {"code", isPaid ? 0 : 1}};
	}
}

// At a table, too, it answers as the lobby's game.
ANSWER("game_piggy_bank_get_info") { Say("game", Info(books)); }
ANSWER("table_call2_piggy_bank_get_info") { Say("game", Info(books)); }
ANSWER("game_piggy_bank_buy") { Say("game", Sell(books)); }
ANSWER("table_call2_piggy_bank_buy") { Say("game", Sell(books)); }
}
