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

	int Price(const Account &account)
	{
		return ReadNote<int>(account, BOUGHT) ? GameRules::MONEY_BOX_PRICE : GameRules::FIRST_MONEY_BOX_PRICE;
	}

	int64_t Most(const Account &account) { return Worth::PurchaseCoins(account, 3000 * Price(account)); }

	int64_t Saved(const Account &account)
	{
		// One coin in COINS_PER_SAVED is saved, which is less than the games keep. A new box begins with FIRST_COINS coins, which are worth
		// its price.
		constexpr int64_t COINS_PER_SAVED = 25, FIRST_COINS = 1400;
		return std::min(Worth::PurchaseCoins(account, FIRST_COINS * Price(account)) +
				ReadNote<int64_t>(account, PiggyBank::STAKED) / COINS_PER_SAVED,
			Most(account));
	}

	int64_t Content(const Account &account) { return Relics::WithPurchaseBonus(account, Saved(account)); }

	Json Info(const Account &account)
	{
		return {{"action", "piggy_bank_get_info"}, {"code", 0},
			{"info", {{"price", Price(account)}, {"chip_cnt", Content(account)}, {"is_full", int(Saved(account) == Most(account))}}}};
	}

	Json Buy(Sandbox &server)
	{
		Account &account = server.account;
		int64_t content = Content(account);
		bool isPaid = server.Feature<Cashier>().Buy({.price = Price(account), .content = {{"chip", content}}, .onDelivery = [&account] {
														 account.notes.Set(BOUGHT, ReadNote<int>(account, BOUGHT) + 1);
														 account.notes.Set(PiggyBank::STAKED, 0);
													 }});
		return {{"action", "piggy_bank_buy"}, {"code", int(!isPaid)}, {"chip_cnt", content}};
	}
}

PREPARE("game_data")
{
	if(Timetable::PlayerDay(server.account, server.Now()))
		server.account.notes.Set("piggy", int(Timetable::IsOpen(server.account, server.Now(), "cat_box")));
}

// Tables get the answer under the lobby's name.
ANSWER("game_piggy_bank_get_info") { Send("game", Info(account)); }
ANSWER("table_call2_piggy_bank_get_info") { Send("game", Info(account)); }
ANSWER("game_piggy_bank_buy") { Send("game", Buy(server)); }
ANSWER("table_call2_piggy_bank_buy") { Send("game", Buy(server)); }
}
