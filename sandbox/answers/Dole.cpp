// Two packs of coins with a turn of the Great Wheel, for half an hour: as help for a player with few coins, and as a deal of the slots
// hall.
#include "Answer.h"
#include "Cashier.h"
#include "Random.h"
#include "ReadNote.h"
#include "Relics.h"
#include "ServerDay.h"
#include "Staging.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	// A player with fewer than POOR_COINS gets the rescue offer, which stays open for
	// OFFER_SECONDS.
	constexpr int64_t POOR_COINS = 3000, OFFER_SECONDS = 1800;

	// One pack has two product ids, one for each way it is offered; price and coins are the same
	// for both. The highest field of the wheel, divided by 100, has to match "most": 300 percent
	// gives 3.
	struct Pack {
		const char *rescue, *deal;
		int64_t price, coins;
		int most;
		// The bonus of the wheel's fields, in percent; the wheel's face in content/ui_dole/ shows them.
		array<int, 12> wheel;
	};
	// The note "dolePack" keeps a pack's index plus 1, so a new order would change what a player
	// has already bought.
	constexpr Pack PACKS[] = {{"QX28BKRPTEX01", "QX28SLOT00002", 60, 60'000, 3, {20, 50, 100, 30, 150, 20, 300, 50, 100, 30, 200, 50}},
		{"QX28BKRPTEX02", "QX28SLOT00003", 120, 150'000, 5, {30, 100, 50, 200, 30, 100, 500, 50, 150, 30, 300, 100}}};

	// Returns when the offer ends, and opens a new one if it is due. Rescue and deal share the
	// note "doleEnd", so either one holds back the other.
	int64_t End(Account &account, double now, bool isDeal)
	{
		int64_t end = ReadNote<int64_t>(account, "doleEnd"), today = int64_t(now);
		// The clock may have stood ahead.
		if(end > today + OFFER_SECONDS)
			end = 0;
		// A new offer has to wait until a day after the last one ended. Otherwise the old end is
		// returned, which may be past, or 0 if there was none.
		if((!end || today > end + ServerDay::DAY) && (isDeal ? ReadNote<int64_t>(account, "store_deal") > 0 : account.Coins() < POOR_COINS))
			account.notes.Set("doleEnd", end = today + OFFER_SECONDS);
		return end;
	}

	optional<Goods> Sell(Sandbox &server, const Text &prodId)
	{
		// A second pack can't be bought before the wheel of the first has turned, since "dolePack"
		// has room for one. Delivery only sets that note; the coins come with Draw.
		for(int i = 0; i < int(size(PACKS)); ++i)
			if((prodId == PACKS[i].rescue || prodId == PACKS[i].deal) && !ReadNote<int64_t>(server.account, "dolePack"))
				return Goods{.price = PACKS[i].price, .onDelivery = [&server, i] { server.account.notes.Set("dolePack", i + 1); }};
		return {};
	}

	SELLER(Sell);

	// The client counts the price in tens of coupons.
	Json Offer(Account &account, double now, bool isDeal)
	{
		// This binding needs exactly two packs: a third one would not compile.
		const auto &[first, second] = PACKS;
		int64_t bought = ReadNote<int64_t>(account, "dolePack");
		// With the second pack bought, both halves of the message show it; otherwise the old one
		// is the first pack.
		const Pack &left = bought == 2 ? second : first;
		return {{"gift_info",
			{{"end_ts", End(account, now, isDeal)}, {"show_type", 0}, {"need_to_lottery", bought > 0},
				{"prodId", isDeal ? second.deal : second.rescue}, {"prodPrice", second.price / 10},
				{"chips", Worth::PurchaseCoins(account, second.coins)}, {"max_multiple", second.most},
				{"old_prod_id", isDeal ? left.deal : left.rescue}, {"old_prod_price", left.price / 10},
				{"old_chips", Worth::PurchaseCoins(account, left.coins)}, {"old_max_multiple", left.most}}}};
	}

	// One wheel in four turns twice.
	Json Draw(Account &account)
	{
		int64_t bought = ReadNote<int64_t>(account, "dolePack");
		if(!bought)
			return {{"code", 1}, {"index", {0, -1}}, {"multiple", {0, 0}}, {"chip", 0}};
		// Clearing the note gives each purchase one draw, and lets Sell offer the packs again.
		account.notes.Set("dolePack", 0);
		const Pack &pack = PACKS[bought - 1];
		bool isTwice = Staging::WheelTurns(account).value_or(Random::Range(0, 4) ? 1 : 2) > 1;
		// The -1 tells that there was no second turn; its bonus is then 0.
		int one = Random::Range(0, 12), two = isTwice ? Random::Range(0, 12) : -1;
		int more = pack.wheel[size_t(one)], again = isTwice ? pack.wheel[size_t(two)] : 0;
		// The bonuses of both turns are added, not multiplied: fields 50 and 100 turn 60'000 coins
		// into 60'000 * 250 / 100 = 150'000, before the relics' bonus.
		int64_t coins = Relics::WithPurchaseBonus(account, Worth::PurchaseCoins(account, pack.coins) * (100 + more + again) / 100);
		account.Add(Account::COINS, coins);
		Json drawn{{"index", {one, two}}, {"multiple", {more / 100., again / 100.}}, {"chip", coins}};
		if(int share = Relics::BonusPercent(account, ItemId::RELIC_WING))
			drawn.Set("artifact_addition", {{"itemId", Account::RELIC_WING}, {"ratio", share}});
		return drawn;
	}
}

ANSWER("game_discount_gift_bkrpt") { Reply(Offer(account, Now(), false)); }
ANSWER("table_call2_discount_gift_bkrpt") { Reply(Offer(account, Now(), false)); }
ANSWER("game_discount_gift_lottery") { Reply(Draw(account)); }
ANSWER("table_call2_discount_gift_lottery") { Reply(Draw(account)); }

ANSWER("game_store_deal_info")
{
	Send("game", [&] {
		Json offer = Offer(account, Now(), true);
		offer.Set("action", "store_deal");
		offer.Set("code", 0);
		return offer;
	}());
}

ANSWER("game_store_deal_lottery") { Reply(Draw(account)); }
}
