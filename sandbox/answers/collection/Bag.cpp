// The player's items, and what can be done with them.
#include "ItemRequest.h"

#include "client/core/GameRules.h"
#include "sandbox/Answer.h"
#include "sandbox/Prices.h"
#include "sandbox/shared/SpareItems.h"
#include "sandbox/shared/WeaponCards.h"

using namespace std;

namespace Rivu {
// Lists only what lies in the bag with a count above 0. The "id" is just the place in this list,
// counted from 1, while "kindId" tells what the item is.
ANSWER("item_list")
{
	Json items = Json::Array();
	for(const auto &[itemId, count] : account.ItemCounts()) {
		if(Account::IsInBag(itemId) && count > 0) {
			const int64_t spare = SpareItems::SpareCount(account, itemId);
			items.Append({
				{"id", items.Size() + 1},
				{"kindId", ItemId::ToServer(itemId)},
				{"count", count},
				{"actions", Json::Array()},
				{"spare", spare},
				{"diamonds", SpareItems::DiamondValue(itemId, spare)},
			});
		}
	}

	Reply({{"gameId", HALL_GAME}, {"userId", USER_ID}, {"tabs", Json::Array({Json{{"name", "all"}, {"items", items}}})}});
}

namespace {
	// Widened before the product: 100'000 pieces, the most that a request can hold, at a price of
	// 50'000 make 5'000'000'000, too much for 32 bits.
	int64_t PriceOf(const ItemRequest &wanted) { return int64_t(wanted.count) * wanted.item->price; }
}

// Uses the same PriceOf as the purchase below, so that both agree. An unknown item has no price at
// all, which differs from a price of 0.
PRICE("item_fish_buy", Sandbox &, const Json &params)
{
	const ItemRequest wanted(params);
	return wanted.item ? optional(PriceOf(wanted)) : nullopt;
}

ANSWER("item_fish_buy")
{
	enum { BOUGHT, TOO_FEW_DIAMONDS, NOT_FOR_SALE = 4 };
	const ItemRequest wanted(params);
	// A price below 1 marks things that are not sold. ItemRequest turns negative counts into 0, so
	// they end here as well, before anything is spent.
	if(!wanted.item || wanted.item->price < 1 || wanted.count < 1)
		return Refuse(NOT_FOR_SALE);
	if(!account.Spend(CurrencyId::DIAMONDS, PriceOf(wanted)))
		return Refuse(TOO_FEW_DIAMONDS);
	account.Add(wanted.id, wanted.count);
	Reply({{"code", BOUGHT}});
}

// Buys items back: for diamonds what the player cannot use, and for coins all else.
ANSWER("item_fish_recycle")
{
	enum { TOO_FEW = 1, WORTHLESS = 3 };
	const ItemRequest sold(params);
	if(!sold.item)
		return Refuse(WORTHLESS);
	const int id = sold.item->itemId;
	// Has to be found out before Spend lowers the count. The whole amount must be spare: with 5
	// spare pieces, selling 5 brings diamonds, but selling 6 brings coins for all six.
	const bool isSpare = sold.count <= SpareItems::SpareCount(account, id);
	if(!isSpare && sold.item->value < 1)
		return Refuse(WORTHLESS);
	if(sold.count < 1 || !account.Spend(sold.id, sold.count))
		return Refuse(TOO_FEW);

	const int64_t price = isSpare ? SpareItems::DiamondValue(id, sold.count) : int64_t(sold.count) * sold.item->value;
	if(!isSpare)
		WeaponCards::Spend(account, id, sold.count);
	account.Add(isSpare ? CurrencyId::DIAMONDS : CurrencyId::COINS, price);
	Reply({{"gain", {{isSpare ? "diamond" : "chip", price}}}});
}

ANSWER("game_synthetic_bomb")
{
	const bool isDone = account.Spend(ItemId::NBOMB, GameRules::COMBINE_COUNT);
	if(isDone) {
		// What WeaponCards::Spend returns for the used bombs is handed on to the one that is made
		// of them.
		WeaponCards::KeepValue(account, ItemId::SUPER_NBOMB, WeaponCards::Spend(account, ItemId::NBOMB, GameRules::COMBINE_COUNT));
		account.Add(ItemId::SUPER_NBOMB, 1);
	}
	Send("user", {{"action", "synthetic_bomb"}, {"code", Sandbox::ResultCode(isDone)}});
}

ANSWER("game_crystalResolve")
{
	constexpr int RAW_CRYSTALS = 12;
	const ItemRequest wanted(params);
	// Spend stands last, so that nothing is taken for an unknown item or one that is no crystal.
	// The count of the request plays no part: the price is COMBINE_COUNT crystals, and each kind
	// yields the same 12 raw ones.
	const bool isDone = wanted.item && ItemId::IsCrystal(wanted.item->itemId) && account.Spend(wanted.id, GameRules::COMBINE_COUNT);
	if(isDone)
		account.Add(ItemId::CRYSTAL_RAW, RAW_CRYSTALS);
	Send("crystalResolve", {{"reason", Sandbox::ResultCode(isDone)}, {"spar", isDone ? RAW_CRYSTALS : 0}});
}
}
