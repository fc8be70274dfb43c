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
// Requests the fund that pays for each better cannon.
void RequestGrowthFund();
// Requests the offer for a better cannon.
void RequestWeaponLevelUpGift();

// Whether the product is a pack of coupons, which costs real money.
bool isRealProduct(const Text &prodId);

// Orders a product in the way that suits it: on the web page, or else from the server.
void OrderTransaction(Text prodId);
void OrderTransactionVX(Text prodId);
// Raises "order_transaction" before the request.
void OrderTransactionNormal(Text prodId);
// Pays an accepted order with coupons.
void StoreFishBuy(Text prodId, Text orderId);

// Only scripts order in these two ways: without the event, and with coupons that the server exchanges for another product at once.
void RequestStoreTransaction(Text productId);
void RequestStoreTransactionAutoExchange(Text recommendProductId, Text autoExchangeProdId);
}
