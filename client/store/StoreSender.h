// Requests for products and purchases.
#pragma once

#include "client/net/NetSender.h"

namespace Rivu::NetSender {
void RequestStoreConfig();
void RequestSlotsStoreConfig();
// Requests the bonus of relics, the month card and events on bought coins.
void RequestCoinBonus();
// Requests the packs on the store's gift shelf.
void RequestGiftShelf();
// Takes the shelf's free pack, which needs no id.
void ClaimFreePack();
void ClaimFreePack(const Text &prodId);
void ClaimFreeStoreCoins();
// Requests the packs that grow with the player's cannon.
void RequestGrowthGifts();
// Requests the fund that pays for each better cannon.
void RequestGrowthFund();
// Requests the offer for a better cannon.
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
