/*
 * Holds, per player, what the server sells and offers, and answers questions about it. Messages
 * arrive at the handlers at the end, which pass store data to Apply and claimed coins to
 * BookFreeCoins, and raise events so that other code can react.
 */
#include "Store.h"

#include "MedalStore.h"
#include "StoreSender.h"
#include "client/core/GameId.h"
#include "client/core/GameRules.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/models/GameNotify.h"
#include "client/net/NetCenter.h"
#include "client/tables/Products.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
namespace {
	template <class T> void UpdateShelf(vector<T> &shelf, const vector<T> &sent)
	{
		if(!sent.empty())
			shelf = sent;
	}
}

void Store::Apply(const StoreConfigFishUpdate &msg)
{
	Shelves &sold = shelves.Mutable();
	UpdateShelf(sold.chipShopLists, msg.chipShopLists);
	UpdateShelf(sold.diamondShopLists, msg.diamondShopLists);
	UpdateShelf(sold.conchShopLists, msg.couchShopLists);
	UpdateShelf(sold.giftShopLists, msg.giftShopList);
	// A message without a gift keeps the former one, with its claimed mark.
	if(msg.goldGift)
		goldGift = msg.goldGift;
}

void Store::Apply(const GameData &msg)
{
	if(msg.gameId != HALL_GAME)
		return;
	isPenny = msg.gdata.penny;
	isSlotsNewStoreGift = msg.gdata.slotsFirstBlood;
}

Text Store::GetConchProdId(int innerId)
{
	// The smallest pack comes from the product table, so it does not depend on the list that the
	// server sent.
	if(innerId == GameRules::SMALLEST_PACK_ID)
		return Config::GetProductBy("smallest_coupons", Config::ProductConf::MONEY)->id;
	const auto &packs = shelves().conchShopLists;
	auto pack = ranges::find(packs, innerId, &StoreConfigFishUpdate::StoreConch::innerId);
	return pack == packs.end() ? "" : pack->id;
}

const StoreConfigFishUpdate::StoreGift *Store::FindGift(const Text &prodId)
{
	const auto &gifts = shelves().giftShopLists;
	auto gift = ranges::find(gifts, prodId, &StoreConfigFishUpdate::StoreGift::id);
	// Points into the stored list, so the next list of gifts can invalidate it.
	return gift == gifts.end() ? nullptr : &*gift;
}

bool Store::HasGift() { return HasFreeCoins() || GameNotify::GetNotify("gift_store"); }

void Store::BookFreeCoins()
{
	if(!goldGift)
		return;
	// HasFreeCoins is false from here on, until a store message brings an unclaimed gift.
	goldGift->isHave = true;
	paidFreeCoins = ReadAndBookRewards({{"user:chip", goldGift->num}});
}

HANDLE("game_prod_list", const MsgStoreConfigFishUpdate &msg)
{
	MedalStore::Apply(msg);
	Store::Apply(msg);
	// Listeners may read the goods, so both stores take the message first.
	EventCenter::Trigger("shop_charge_success");
}

HANDLE("game_get_rewards_by_store_free_chip", const MsgStoreGoldGift &msg)
{
	if(msg.code)
		return;
	// Books before the event, so that a listener finds the new coins in PaidFreeCoins.
	Store::BookFreeCoins();
	EventCenter::Trigger("evt_store_gold_gift_get");
	// Requests the time of the next free coins.
	NetSender::RequestStoreConfig();
}

// The player's bonus on bought coins, and the items of an event.
HANDLE("game_get_privilege_add_ratio_info", const Json &msg)
{
	MsgShopThemeAddition extras;
	extras.Read(msg);
	EventCenter::Trigger("buy_gold_addition", {extras.addition});
	// Passes on the whole message, while the event above carries only the addition that was read
	// from it.
	EventCenter::Trigger("shop_theme_addition", {msg});
}

HANDLE("game_data", const MsgGameData &msg) { Store::Apply(msg); }

REFLECT(Store, Shared) { STATICS(isPenny, isSlotsNewStoreGift, GetConchProdId); }
}
