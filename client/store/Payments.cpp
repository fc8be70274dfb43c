// The server has accepted or refused an order. An accepted one is paid next: with coupons or through the platform.
#include "CouponSale.h"
#include "Orders.h"
#include "PayChannel.h"
#include "ShopMessages.h"
#include "SlotsSel.h"
#include "SlotsStoreModel.h"
#include "Store.h"
#include "StoreEx.h"
#include "StoreSender.h"
#include "client/core/Global.h"
#include "client/core/Listen.h"
#include "client/downloads/SyncRelease.h"
#include "client/net/NetCenter.h"
#include "client/tables/Products.h"
#include "client/ui/questions/MessageBox.h"

using namespace std;

namespace Rivu {
namespace {
	// All other products are paid with coupons.
	bool IsPaidByPlatform(const Text &prodId)
	{
		Obj<Config::ProductConf> product = Config::GetProduct(prodId);
		return (product && product->prodType == Config::ProductConf::MONEY) ||
			ranges::count(Store::shelves().conchShopLists, prodId, &StoreConfigFishUpdate::StoreConch::id);
	}

	// Picks the way to pay by the shop that distributed this client.
	void ReqSdkBuy(const PayChannel::Order &order)
	{
		if(PayChannel::PaysOnWeb())
			return PayChannel::ReqVX();
		const bool hasChoice = Global::channelType() == "zwhuawei" && NS_SLOTS::SlotsStoreModel::hasVx;
		if(!hasChoice || !NS_SLOTS::SlotsSel::Open(order))
			PayChannel::ReqNormal(order);
	}

	void DealOrderTransaction(const StoreFishOrderTransaction &reply)
	{
		if(reply.code) {
			Orders::AllowNext(reply.prodId);
			StoreEx::OnRefused(reply.prodId);
			return MessageBox::ShowText(reply.errorInfo());
		}

		const bool isForMoney = IsPaidByPlatform(reply.prodId);
		if(isForMoney && Orders::AgreedPrice(reply.prodId)) {
			Orders::AllowNext(reply.prodId);
			Log::Error(reply.prodId + " costs money, and the player has agreed to pay coupons");
			return EventCenter::Trigger("evt_price_unknown");
		}
		// The shelf may be older than the server's prices.
		if(!isForMoney && reply.price && *reply.price != Orders::AgreedPrice(reply.prodId).value_or(*reply.price)) {
			Orders::AllowNext(reply.prodId);
			const Text name = Config::products.Get(reply.prodId, &Config::ProductConf::displayName);
			return CouponSale::Offer({.order = reply.prodId, .name = name, .price = *reply.price}, "string_price_has_changed");
		}

		if(!isForMoney && !reply.price && SyncRelease::ArePricesOld()) {
			Orders::AllowNext(reply.prodId);
			return EventCenter::Trigger("evt_price_unknown");
		}

		const bool isAccepted = isForMoney ? Orders::AcceptForMoney(reply.prodId, reply.orderId) : Orders::AcceptForCoupons(reply.prodId);
		if(!isAccepted)
			return;
		StoreEx::OnAccepted(reply.prodId, reply.orderId);
		if(isForMoney)
			ReqSdkBuy({.prodId = reply.prodId, .orderId = reply.orderId});
		else
			NetSender::StoreFishBuy(reply.prodId, reply.orderId);
	}
}

HANDLE("store_fish_order_transaction", const MsgStoreFishOrderTransaction &msg) { DealOrderTransaction(msg); }

// The price on the screen is outdated, so nothing is bought: the next start loads the new prices.
LISTEN("evt_price_unknown", Args) { MessageBox::ShowText("string_newcontent"); }
}
