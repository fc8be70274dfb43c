// Two packs of coins with a turn of the Great Wheel, for half an hour: as help for a player with few coins, and as a deal of the slots
// hall. Messages call the help "bkrpt", and the deal "store_deal".
#include "engine/core/Random.h"
#include "sandbox/Answer.h"
#include "sandbox/DataFiller.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Relics.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int64_t POOR_COINS = 3000;
	constexpr int64_t OFFER_SECONDS = 1800;

	enum class Offer { HELP, DEAL };

	struct Pack {
		// The pack is one product as help, and another one as a deal.
		const char *helpId, *dealId;
		int64_t price, coins;
		// The greatest bonus of the wheel as the window promises it, as a factor of the coins.
		int bestFactor;
		// The bonus of the wheel's fields, in percent; the wheel's face in content/ui_dole/ shows them.
		array<int, 12> wheel;
	};
	constexpr Pack PACKS[] = {
		{
			.helpId = "QX28BKRPTEX01",
			.dealId = "QX28SLOT00002",
			.price = 60,
			.coins = 60'000,
			.bestFactor = 3,
			.wheel = {20, 50, 100, 30, 150, 20, 300, 50, 100, 30, 200, 50},
		},
		{
			.helpId = "QX28BKRPTEX02",
			.dealId = "QX28SLOT00003",
			.price = 120,
			.coins = 150'000,
			.bestFactor = 5,
			.wheel = {30, 100, 50, 200, 30, 100, 500, 50, 150, 30, 300, 100},
		},
	};

	// The number of the bought pack whose turn of the wheel is still due, from 1 on; 0 for none.
	const SavedValue<int> BOUGHT_WHEEL_PACK{"boughtWheelPack"};

	// None when no turn of the wheel is due.
	const Pack *BoughtPack(const Account &account)
	{
		const int number = account.Read(BOUGHT_WHEEL_PACK);
		return number ? &PACKS[number - 1] : nullptr;
	}

	// Whether the slots hall offers the Great Wheel.
	bool HasDeal(const Account &account, double now)
	{
		return account.IsNewcomer() ? Timetable::IsOpen(account, now, "store_deal") : account.Read(TestSettings::WHEEL_OFFERED);
	}

	// Begins the offer when the player needs help or the hall has a deal, once a day at most.
	void StartOffer(Account &account, double now, Offer offer)
	{
		const int64_t end = account.Read(Saved::WHEEL_OFFER_ENDS);
		const int64_t moment = int64_t(now);
		// The clock may have stood ahead when the offer began.
		const bool isTooFarAhead = end > moment + OFFER_SECONDS;
		if(end && !isTooFarAhead && moment <= end + ServerDay::DAY_SECONDS)
			return;

		const bool isDue = offer == Offer::DEAL ? HasDeal(account, now) : account.Coins() < POOR_COINS;
		if(isDue)
			account.Write(Saved::WHEEL_OFFER_ENDS, moment + OFFER_SECONDS);
		else if(isTooFarAhead)
			account.Write(Saved::WHEEL_OFFER_ENDS, 0);
	}

	optional<Goods> DescribeGoods(Sandbox &server, const Text &prodId)
	{
		for(int i = 0; i < int(size(PACKS)); ++i) {
			if((prodId == PACKS[i].helpId || prodId == PACKS[i].dealId) && !BoughtPack(server.account))
				return Goods{.price = PACKS[i].price, .onDelivery = [&server, i] { server.account.Write(BOUGHT_WHEEL_PACK, i + 1); }};
		}
		return {};
	}

	SELLER(DescribeGoods);

	Json OfferToJson(const Account &account, Offer offer)
	{
		const bool isDeal = offer == Offer::DEAL;
		const auto &[first, second] = PACKS;
		const Pack *bought = BoughtPack(account);
		const Pack &smaller = bought == &second ? second : first;

		return {{"gift_info",
			{
				{"end_ts", account.Read(Saved::WHEEL_OFFER_ENDS)},
				{"show_type", 0},
				{"need_to_lottery", bought != nullptr},
				{"prodId", isDeal ? second.dealId : second.helpId},
				// The client counts the price in tens of coupons.
				{"prodPrice", second.price / 10},
				{"chips", Economy::PurchaseCoins(account, second.coins)},
				{"max_multiple", second.bestFactor},
				{"old_prod_id", isDeal ? smaller.dealId : smaller.helpId},
				{"old_prod_price", smaller.price / 10},
				{"old_chips", Economy::PurchaseCoins(account, smaller.coins)},
				{"old_max_multiple", smaller.bestFactor},
			}}};
	}

	// Turns the wheel of the bought pack, and pays the coins. One wheel in four turns twice.
	Json TurnWheel(Account &account)
	{
		// In place of the second field, for a wheel that turns once.
		constexpr int NO_TURN = -1;
		const Pack *pack = BoughtPack(account);
		if(!pack) {
			return {
				{"code", Sandbox::REFUSED},
				{"index", {0, NO_TURN}},
				{"multiple", {0, 0}},
				{"chip", 0},
			};
		}

		account.Write(BOUGHT_WHEEL_PACK, 0);
		const int fields = int(pack->wheel.size());

		constexpr int TWICE_ONE_IN = 4;
		const int drawnTurns = Random::Range(0, TWICE_ONE_IN) ? 1 : 2;
		const bool isTwice = account.Find(TestSettings::WHEEL_TURNS).value_or(drawnTurns) > 1;
		const int first = Random::Range(0, fields);
		const optional<int> second = isTwice ? optional(Random::Range(0, fields)) : nullopt;
		const int bonus = pack->wheel[first];
		const int secondBonus = second ? pack->wheel[*second] : 0;
		const int64_t coins = Economy::PurchaseCoins(account, pack->coins) * (100 + bonus + secondBonus) / 100;
		const int64_t paid = Relics::WithPurchaseBonus(account, coins);

		account.Add(CurrencyId::COINS, paid);
		Json drawn{{"index", {first, second.value_or(NO_TURN)}}, {"multiple", {bonus / 100., secondBonus / 100.}}, {"chip", paid}};
		Relics::AddBonus(account, drawn, ItemId::RELIC_WING);
		return drawn;
	}
}

DATA_VALUE("store_deal", const Account &account, double now) { return HasDeal(account, now); }

ANSWER("game_discount_gift_bkrpt")
{
	StartOffer(account, Now(), Offer::HELP);
	Reply(OfferToJson(account, Offer::HELP));
}

ANSWER("table_call2_discount_gift_bkrpt")
{
	StartOffer(account, Now(), Offer::HELP);
	Reply(OfferToJson(account, Offer::HELP));
}

ANSWER("game_store_deal_info")
{
	StartOffer(account, Now(), Offer::DEAL);
	Json offer = OfferToJson(account, Offer::DEAL);
	offer.Set("action", "store_deal");
	offer.Set("code", 0);
	Send("game", offer);
}

ANSWER("game_discount_gift_lottery") { Reply(TurnWheel(account)); }
ANSWER("table_call2_discount_gift_lottery") { Reply(TurnWheel(account)); }
ANSWER("game_store_deal_lottery") { Reply(TurnWheel(account)); }
}
