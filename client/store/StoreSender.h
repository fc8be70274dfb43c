// What is for sale, and what is bought.
#pragma once

#include "NetSender.h"

namespace Rivu::NetSender {
void RequestStoreConfig();
void RequestSlotsStoreConfig();
// Some shops that bring the client to players want real money to be paid on a web page.
bool PaysOnWeb();
void OrderTransaction(Text prodId);
bool isRealProduct(const Text &prodId);
void OrderTransactionVX(Text prodId);
// Raises "order_transaction" before it asks.
void OrderTransactionNormal(Text prodId);
void StoreFishBuy(Text prodId, Text orderId);
void RequestStoreTransaction(Text productId);
void RequestStoreTransactionAutoExchange(Text recommendProductId, Text autoExchangeProdId);
}
