/*
 * Sends the store's requests to the server, whose answers arrive at handlers such as those in
 * Store.cpp and StoreDeliveries.cpp. OrderTransaction chooses between the web page and a normal
 * order. The order messages are sent only if Orders::Place has returned true for the product.
 */
#include "StoreSender.h"

#include "Orders.h"
#include "PayChannel.h"
#include "client/core/EventCenter.h"
#include "client/platform/SDKInterface.h"
#include "client/tables/Products.h"
#include "engine/core/Log.h"

namespace Rivu::NetSender {
REQUEST(RequestStoreConfig)
{
	SendHallMsg("game", "prod_list", {{"is_new", 1}});
	RequestGiftShelf();
}

// The answer, store_config_slot_update, fills the lists of SlotsStoreModel.
void RequestSlotsStoreConfig() { SendSlotsMsg("store_config_slot", "update"); }
void RequestCoinBonus() { SendFishMsg("game", "get_privilege_add_ratio_info"); }
void RequestGiftShelf() { SendFishMsg("game", "get_gift_store_shelves"); }
void ClaimFreePack() { SendFishMsg("game", OnceOnly("gift_store_free_get")); }
void ClaimFreePack(const Text &prodId) { SendFishMsg("game", OnceOnly("gift_store_free_get"), {{"productId", prodId}}); }
// The coins are booked when the answer arrives, in Store::BookFreeCoins, not here.
void ClaimFreeStoreCoins() { SendFishMsg("game", OnceOnly("get_rewards_by_store_free_chip")); }
void RequestGrowthFund() { SendGameMsg("grow_up_fund_list"); }
void RequestWeaponLevelUpGift() { SendFishMsg("game", "gift_level_up_get_info"); }

bool isRealProduct(const Text &prodId) { return Config::DeliveryOf(prodId) == "coupons"; }

REQUEST(OrderTransaction, Text prodId)
{
	// Only products delivered as coupons go to the web page; others take the normal order even if
	// PaysOnWeb is true.
	if(PayChannel::PaysOnWeb() && isRealProduct(prodId))
		OrderTransactionVX(prodId);
	else
		OrderTransactionNormal(prodId);
}

REQUEST(OrderTransactionVX, Text prodId)
{
	Log::Info("OrderTransactionVX......,prodId is:" + prodId);
	// GoVX takes no product: prodId goes only to the log, and no order is placed here.
	SDKInterface::Inst().GoVX();
}

REQUEST(OrderTransactionNormal, Text prodId)
{
	Log::Info("OrderTransactionNormal......,prodId is:" + prodId);
	if(prodId.empty() || !Orders::Place(prodId))
		return;
	// StoreEx drops its waiting purchase on this event, so it stores a new one only after
	// OrderTransaction returns.
	EventCenter::Trigger("order_transaction", {prodId});
	SendHallMsg("store_fish", OnceOnly("order_transaction"), {{"count", 1}, {"prodId", prodId}});
}

REQUEST(StoreFishBuy, Text prodId, Text orderId)
{
	SendHallMsg("store_fish", OnceOnly("buy"), {{"count", 1}, {"prodId", prodId}, {"orderId", orderId}});
}

REQUEST(RequestStoreTransaction, Text productId)
{
	// Sends the same message as OrderTransactionNormal, but does not trigger order_transaction
	// here.
	if(Orders::Place(productId))
		SendHallMsg("store_fish", OnceOnly("order_transaction"), {{"prodId", productId}, {"count", 1}});
}

REQUEST(RequestStoreTransactionAutoExchange, Text recommendProductId, Text autoExchangeProdId)
{
	// One message names both products, but only the first is placed as an order.
	if(Orders::Place(recommendProductId)) {
		SendHallMsg("store_fish", OnceOnly("order_transaction_auto_exchange"),
			{{"prodId", recommendProductId}, {"exProdId", autoExchangeProdId}, {"count", 1}});
	}
}
}
