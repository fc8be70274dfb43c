// A part of all stakes goes into the piggy bank, which the player can buy at any time; the next one begins anew.
#include "client/core/GameRules.h"
#include "sandbox/Answer.h"
#include "sandbox/DataFiller.h"
#include "sandbox/Prices.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/PiggyBankStakes.h"
#include "sandbox/shared/Relics.h"

using namespace std;

namespace Rivu {
namespace {
	// How many piggy banks were bought.
	const SavedValue<int> PIGGY_BANKS_BOUGHT{"piggyBanksBought"};

	int Price(const Account &account)
	{
		return account.Read(PIGGY_BANKS_BOUGHT) ? GameRules::PIGGY_BANK_PRICE : GameRules::FIRST_PIGGY_BANK_PRICE;
	}

	// The coins in a new bank, for each coupon of its price.
	constexpr int64_t FIRST_COINS_PER_COUPON = 1400;
	// The coins in a full bank, for each coupon of its price.
	constexpr int64_t MAX_COINS_PER_COUPON = 3000;

	int64_t MaxCoins(const Account &account) { return Economy::PurchaseCoins(account, MAX_COINS_PER_COUPON * Price(account)); }

	int64_t SavedCoins(const Account &account)
	{
		// One staked coin in STAKED_PER_SAVED is saved, which is less than the games keep.
		constexpr int64_t STAKED_PER_SAVED = 25;
		const int64_t firstCoins = Economy::PurchaseCoins(account, FIRST_COINS_PER_COUPON * Price(account));
		return min(firstCoins + account.Read(Saved::PIGGY_BANK_STAKES) / STAKED_PER_SAVED, MaxCoins(account));
	}

	int64_t CoinsOnPurchase(const Account &account) { return Relics::WithPurchaseBonus(account, SavedCoins(account)); }

	Json PiggyBankToJson(const Account &account)
	{
		const bool isFull = SavedCoins(account) == MaxCoins(account);
		return {
			{"action", "piggy_bank_get_info"},
			{"code", 0},
			{"info", {{"price", Price(account)}, {"chip_cnt", CoinsOnPurchase(account)}, {"is_full", int(isFull)}}},
		};
	}

	Json BuyPiggyBank(Sandbox &server)
	{
		Account &account = server.account;
		const int64_t coins = CoinsOnPurchase(account);
		auto beginNewOne = [&account] {
			account.Increase(PIGGY_BANKS_BOUGHT);
			account.Write(Saved::PIGGY_BANK_STAKES, 0);
		};

		const bool isPaid = server.Feature<Cashier>().Buy({
			.price = Price(account),
			.content = {{CurrencyId::COINS, coins}},
			.onDelivery = beginNewOne,
		});
		return {{"action", "piggy_bank_buy"}, {"code", Sandbox::ResultCode(isPaid)}, {"chip_cnt", coins}};
	}
}

// Whether the piggy bank is a cat now, and not a pig.
DATA_VALUE("piggy", const Account &account, double now)
{
	return Timetable::AppliesTo(account) ? Timetable::IsOpen(account, now, "cat_box") : account.Read(TestSettings::CAT_BANK);
}

// Tables get the answer under the lobby's name.
ANSWER("game_piggy_bank_get_info") { Send("game", PiggyBankToJson(account)); }
ANSWER("table_call2_piggy_bank_get_info") { Send("game", PiggyBankToJson(account)); }
PRICE("game_piggy_bank_buy", Sandbox &server, const Json &) { return Price(server.account); }
PRICE("table_call2_piggy_bank_buy", Sandbox &server, const Json &) { return Price(server.account); }
ANSWER("game_piggy_bank_buy") { Send("game", BuyPiggyBank(server)); }
ANSWER("table_call2_piggy_bank_buy") { Send("game", BuyPiggyBank(server)); }
}
