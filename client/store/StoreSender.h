// Requests for products and purchases.
#pragma once

#include "NetSender.h"

namespace Rivu::NetSender {
void RequestStoreConfig();
void RequestSlotsStoreConfig();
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
