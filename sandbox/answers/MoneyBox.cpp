#include "Answer.h"
#include "Cashier.h"
#include "PiggyBank.h"
#include "Relics.h"
#include "Timetable.h"
#include "Worth.h"

namespace Rivu {
namespace {
	// How many boxes were bought.
	const Note<int> PIGGY_BANKS_BOUGHT{"piggy_bank"};
	// 1 while the Piggy Bank is a cat, 0 for a pig.
	const Note<int> PIGGY_IS_CAT{"piggy"};

	int Price(const Account &account)
	{
		return account.Read(PIGGY_BANKS_BOUGHT) ? GameRules::MONEY_BOX_PRICE : GameRules::FIRST_MONEY_BOX_PRICE;
	}

	int64_t MaxCoins(const Account &account) { return Worth::PurchaseCoins(account, 3000 * Price(account)); }

	int64_t SavedCoins(const Account &account)
	{
		// One coin in COINS_PER_SAVED is saved, which is less than the games keep. A new box begins with FIRST_COINS coins, which are worth
		// its price.
		constexpr int64_t COINS_PER_SAVED = 25, FIRST_COINS = 1400;
		const int64_t saved = Worth::PurchaseCoins(account, FIRST_COINS * Price(account)) +
			account.Read(PiggyBank::STAKED) / COINS_PER_SAVED;
		return std::min(saved, MaxCoins(account));
	}

	int64_t CoinsOnPurchase(const Account &account) { return Relics::WithPurchaseBonus(account, SavedCoins(account)); }

	Json BoxToJson(const Account &account)
	{
		const bool isFull = SavedCoins(account) == MaxCoins(account);
		return {
			{"action", "piggy_bank_get_info"},
			{"code", 0},
			{"info", {{"price", Price(account)}, {"chip_cnt", CoinsOnPurchase(account)}, {"is_full", int(isFull)}}},
		};
	}

	Json Buy(Sandbox &server)
	{
		Account &account = server.account;
		const int64_t coins = CoinsOnPurchase(account);
		auto beginNewBox = [&account] {
			account.Increase(PIGGY_BANKS_BOUGHT);
			account.Write(PiggyBank::STAKED, 0);
		};
		const bool isPaid = server.Feature<Cashier>().Buy({.price = Price(account),
			.content = {{"chip", coins}},
			.onDelivery = beginNewBox});
		return {{"action", "piggy_bank_buy"}, {"code", int(!isPaid)}, {"chip_cnt", coins}};
	}
}

PREPARE("game_data")
{
	if(Timetable::PlayerDay(server.account, server.Now()))
		server.account.Write(PIGGY_IS_CAT, Timetable::IsOpen(server.account, server.Now(), "cat_box"));
}

// Tables get the answer under the lobby's name.
ANSWER("game_piggy_bank_get_info") { Send("game", BoxToJson(account)); }
ANSWER("table_call2_piggy_bank_get_info") { Send("game", BoxToJson(account)); }
ANSWER("game_piggy_bank_buy") { Send("game", Buy(server)); }
ANSWER("table_call2_piggy_bank_buy") { Send("game", Buy(server)); }
}
