// The packs for the first purchase, each with a window of its own: one in the lobby, one in the slots hall.
#include "FirstPurchase.h"

#include "PackCard.h"
#include "client/tables/Products.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/WeaponCards.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *FIRST_PACK_ID = "QX28TEXP000610102";
	// What the pack contains beside coins, in the order in which its window shows it.
	const Account::Reward FIRST_PACK_ITEMS[] = {{CurrencyId::DIAMONDS, 30}, {ItemId::LASER1, 1}, {ItemId::TREASURE, 1}};

	// Whether the lobby's pack was bought: it is sold once. Clients read it, too.
	const SavedValue<bool> FIRST_PACK_SOLD{"firstPackSold"};
	// For clients, too: whether the slots hall still offers its pack.
	const SavedValue<bool> OFFERS_SLOTS_PACK{"offersSlotsPack", true};

	// The coins that the shelf has for that price.
	int64_t ShelfCoins(const Account &account, const Text &prodId)
	{
		const auto price = double(Cashier::PriceOf(prodId));
		return Economy::PurchaseCoins(account, llround(Economy::AmountForCoupons(Config::ConfigShop::COINS, price)));
	}

	// The window promises two and a half times the shelf's coins.
	int64_t FirstPackCoins(const Account &account) { return ShelfCoins(account, FIRST_PACK_ID) * 5 / 2; }

	Goods FirstPackGoods(Account &account)
	{
		Account::Counts content{{CurrencyId::COINS, FirstPackCoins(account)}};
		for(const auto &[itemId, count] : FIRST_PACK_ITEMS)
			content[itemId] = count;

		auto deliver = [&account, content] {
			account.Write(FIRST_PACK_SOLD, true);
			WeaponCards::MarkBought(account, content);
		};

		return {.price = Cashier::PriceOf(FIRST_PACK_ID), .content = content, .onDelivery = deliver};
	}

	Goods SlotsPackGoods(Account &account, const Text &prodId)
	{
		return {
			.price = Cashier::PriceOf(prodId),
			.content = {{CurrencyId::COINS, ShelfCoins(account, prodId) * 2}, {CurrencyId::DIAMONDS, 60}},
			.onDelivery = [&account] { account.Write(OFFERS_SLOTS_PACK, false); },
		};
	}

	optional<Goods> DescribeGoods(Sandbox &server, const Text &prodId)
	{
		Account &account = server.account;
		if(prodId == FIRST_PACK_ID && !account.Read(FIRST_PACK_SOLD))
			return FirstPackGoods(account);
		if(Config::DeliveryOf(prodId) == "slots_gift" && account.Read(OFFERS_SLOTS_PACK))
			return SlotsPackGoods(account, prodId);
		return {};
	}

	SELLER(DescribeGoods);
}

Json FirstPurchase::Card(const Account &account)
{
	Json items = Json::Array();
	for(const auto &[itemId, count] : FIRST_PACK_ITEMS)
		items.Append({{"itemId", Account::NameOf(itemId)}, {"count", count}, {"special", 0}});

	const PackCard card{
		.productId = FIRST_PACK_ID,
		.picture = "store_pack_1",
		.name = "string_firstcharge",
		.dollars = double(Cashier::PriceOf(FIRST_PACK_ID)) / GameRules::COUPONS_PER_DOLLAR,
		.coins = FirstPackCoins(account),
		.items = items,
		.isSold = account.Read(FIRST_PACK_SOLD),
	};
	return card.ToJson();
}
}
