// Requests for products and purchases.
#pragma once

#include "NetSender.h"

namespace Rivu::NetSender {
void RequestStoreConfig();
void RequestSlotsStoreConfig();
// How much relics, the month card and events add to bought coins.
void RequestCoinBonus();
// The packs on the store's gift shelf.
void RequestGiftShelf();
// Takes the shelf's free pack, which needs no id.
void TakeFreePack();
void TakeFreePack(const Text &prodId);
void TakeFreeStoreCoins();
// The packs that grow with the player's cannon, and the fund that pays at each of its steps.
void RequestGrowthGifts();
void RequestGrowthFund();
// The offer for a better cannon.
void RequestWeaponLevelUpGift();

// Clients from some distributors must use a web page for payments with real money.
bool PaysOnWeb();
void OrderTransaction(Text prodId);
bool isRealProduct(const Text &prodId);
void OrderTransactionVX(Text prodId);
// Raises "order_transaction" before the request.
void OrderTransactionNormal(Text prodId);
void StoreFishBuy(Text prodId, Text orderId);
void RequestStoreTransaction(Text productId);
void RequestStoreTransactionAutoExchange(Text recommendProductId, Text autoExchangeProdId);
}
