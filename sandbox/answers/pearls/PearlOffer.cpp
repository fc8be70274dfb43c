// A player who runs out of coins while pearls are dropped is offered two packs: one for coupons, and a free one for buyers of the first.
#include "Pearls.h"
#include "sandbox/Answer.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/Economy.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *FREE_PACK_ID = "QX28PG000010001";
	// The pack for coupons.
	constexpr const char *PACK_ID = "QX28PG006010001";
	constexpr int64_t PACK_PRICE = 60;

	Account::Counts PackContent(const Account &account)
	{
		return {
			{CurrencyId::COINS, Economy::PurchaseCoins(account, 90'000)},
			{CurrencyId::DIAMONDS, 30},
			{ItemId::LOCK, 5},
		};
	}

	Json OfferToJson(const Sandbox &server, const PearlDay &day)
	{
		// Before an offer begins the end counts as 0, so the difference is negative and the check
		// below refuses.
		const int64_t secondsLeft = day.offerEndTime.value_or(0) - server.NowSeconds();
		// A buyer of the first pack still gets the offer, since the free one is left to claim;
		// only BOTH closes it early.
		if(day.packs == PearlPacks::BOTH || secondsLeft <= 0)
			return {{"code", Sandbox::REFUSED}};

		const Json pack{
			{"product_items", Account::Rewards(PackContent(server.account))},
			{"exchange_count", PACK_PRICE},
			{"exchange_item", Account::NameOf(CurrencyId::COUPONS)},
			{"product_id", PACK_ID},
			{"buy_count", int(day.packs == PearlPacks::BOUGHT)},
			{"buy_limit", 1},
		};
		// The count can stay 0: once this pack is claimed, packs is BOTH and the check above has
		// already refused.
		const Json freePack{
			{"product_items", Pearls::FreePackRewards(server.account)},
			{"exchange_count", 0},
			{"exchange_item", ""},
			{"product_id", FREE_PACK_ID},
			{"buy_count", 0},
			{"buy_limit", 1},
		};
		return {
			{"userId", Account::USER_ID},
			{"discount_info", {{"left_second", secondsLeft}, {"product_list", Json::Array({pack, freePack})}}},
		};
	}

	void SendOffer(Sandbox &server)
	{
		constexpr int64_t OFFER_SECONDS = 600;
		// Fewer coins than this count as none: 9 begin the offer, 10 do not.
		constexpr int64_t NO_COINS = 10;
		PearlDay day = Pearls::SettleDay(server);
		// The offer begins when the player has no coins left.
		if(!day.offerEndTime && server.account.Coins() < NO_COINS) {
			// The offer never outlasts the day: with 200 seconds of the day left it runs 200, not
			// 600. Once set, the time stays, so running out again that day does not restart it.
			day.offerEndTime = min(server.NowSeconds() + OFFER_SECONDS, day.endTime);
			server.account.Write(Saved::PEARL_DAY, day);
		}
		Json offer = OfferToJson(server, day);
		offer.Set("action", "peal_present_discount_gift_info");
		server.Send("game", offer);
	}

	optional<Goods> DescribeGoods(Sandbox &server, const Text &prodId)
	{
		if(prodId != PACK_ID || Pearls::DayAt(server.account, server.Now()).packs != PearlPacks::NONE)
			return {};
		// Reads the day again on delivery, because it may have changed since the goods were
		// described. Sending the offer then shows the first pack as bought.
		auto deliver = [&server] {
			PearlDay day = Pearls::SettleDay(server);
			day.packs = PearlPacks::BOUGHT;
			server.account.Write(Saved::PEARL_DAY, day);
			SendOffer(server);
		};
		return Goods{.price = PACK_PRICE, .content = PackContent(server.account), .onDelivery = deliver};
	}

	SELLER(DescribeGoods);
}

ANSWER("table_call2_peal_present_discount_gift_info") { SendOffer(server); }

ANSWER("game_peal_present_free_discount_rewards")
{
	// Settling comes first: if the offer's time is over, it mails the free pack and sets BOTH, so
	// the check below refuses and the pack is not paid twice.
	PearlDay day = Pearls::SettleDay(server);
	if(day.packs != PearlPacks::BOUGHT)
		return Refuse();
	day.packs = PearlPacks::BOTH;
	account.Write(Saved::PEARL_DAY, day);
	const Json rewards = Pearls::FreePackRewards(account);
	account.AddRewards(rewards);
	Reply({{"userId", USER_ID}, {"rewards", rewards}});
}
}
