/*
 * Answers the requests to show and to buy the piggy bank; PiggyBank supplies the price, the coins
 * and the sale, and requests from the lobby and a table share the same functions.
 */
#include "PiggyBank.h"

#include "Answer.h"

namespace Rivu {
static Json Info(const Books &books)
{
	return {{"action", "piggy_bank_get_info"}, {"code", 0}, {"info", {{"price", PiggyBank::Price(books)}, {"chip_cnt", PiggyBank::Saved(books)}}}};
}
// The result of Buy is turned around, as code 0 stands for success.
static Json Sell(Sandbox &server) { return {{"action", "piggy_bank_buy"}, {"code", int(!PiggyBank::Buy(server))}}; }

// At a table, too, it answers as the lobby's game.
ANSWER("game_piggy_bank_get_info") { Say("game", Info(books)); }
ANSWER("table_call2_piggy_bank_get_info") { Say("game", Info(books)); }
ANSWER("game_piggy_bank_buy") { Say("game", Sell(server)); }
ANSWER("table_call2_piggy_bank_buy") { Say("game", Sell(server)); }
}
