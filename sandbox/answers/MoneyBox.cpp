#include "Answer.h"
#include "Cashier.h"
#include "GameRules.h"
#include "PiggyBank.h"
#include "ReadNote.h"
#include "Relics.h"
#include "Timetable.h"
#include "Worth.h"

namespace Rivu {
namespace {
	constexpr const char *BOUGHT = "piggy_bank";

	int Price(const Books &books) { return ReadNote<int>(books, BOUGHT) ? GameRules::MONEY_BOX : GameRules::FIRST_MONEY_BOX; }

	int64_t Most(const Books &books) { return Worth::Bought(books, 3000 * Price(books)); }
	int64_t Saved(const Books &books)
	{
		// One coin in COINS_PER_SAVED is saved, which is less than the games keep. A new box begins with FIRST_COINS coins, which are worth
		// its price.
		constexpr int64_t COINS_PER_SAVED = 25, FIRST_COINS = 1400;
		return std::min(Worth::Bought(books, FIRST_COINS * Price(books)) + ReadNote<int64_t>(books, PiggyBank::STAKED) / COINS_PER_SAVED,
			Most(books));
	}

	int64_t Content(const Books &books) { return Relics::Purchase(books, Saved(books)); }

	Json Info(const Books &books)
	{
		return {{"action", "piggy_bank_get_info"}, {"code", 0},
			{"info", {{"price", Price(books)}, {"chip_cnt", Content(books)}, {"is_full", int(Saved(books) == Most(books))}}}};
	}
	Json Buy(Sandbox &server)
	{
		Books &books = server.books;
		int64_t content = Content(books);
		bool isPaid = server.At<Cashier>().Buy({.price = Price(books), .content = {{"chip", content}}, .handOver = [&books] {
													books.notes.Set(BOUGHT, ReadNote<int>(books, BOUGHT) + 1);
													books.notes.Set(PiggyBank::STAKED, 0);
												}});
		return {{"action", "piggy_bank_buy"}, {"code", int(!isPaid)}, {"chip_cnt", content}};
	}
}

PREPARE("game_data")
{
	if(Timetable::Day(server.books, server.Now()))
		server.books.notes.Set("piggy", int(Timetable::IsOpen(server.books, server.Now(), "cat_box")));
}

// Tables get the answer under the lobby's name.
ANSWER("game_piggy_bank_get_info") { Say("game", Info(books)); }
ANSWER("table_call2_piggy_bank_get_info") { Say("game", Info(books)); }
ANSWER("game_piggy_bank_buy") { Say("game", Buy(server)); }
ANSWER("table_call2_piggy_bank_buy") { Say("game", Buy(server)); }
}
