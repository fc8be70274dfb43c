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
#include "client/core/AtStart.h"
#include "client/core/Global.h"
#include "client/core/Listen.h"
#include "client/core/Numbers.h"
#include "client/downloads/SyncOne.h"
#include "client/downloads/SyncRelease.h"
#include "client/net/NetCenter.h"
#include "client/net/PricedOrders.h"
#include "client/tables/Products.h"
#include "client/ui/questions/MessageBox.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"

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

	// Picks the way to pay by the store that distributed this client.
	void ReqSdkBuy(const PayChannel::Order &order)
	{
		if(PayChannel::PaysOnWeb())
			return PayChannel::ReqVX();
		const bool hasChoice = Global::channelType() == "zwhuawei" && NS_SLOTS::SlotsStoreModel::hasVx();
		if(!hasChoice || !NS_SLOTS::SlotsSel::Open(order))
			PayChannel::ReqNormal(order);
	}

	// What becomes of an order.
	enum class Verdict { PAY, REFUSED, PRICE_CHANGED, PRICE_UNKNOWN };

	// Compares the server's price with the one that the player has agreed to.
	Verdict VerdictOn(const StoreFishOrderTransaction &reply)
	{
		if(reply.code)
			return Verdict::REFUSED;

		const optional<int> agreedPrice = Orders::AgreedPrice(reply.prodId);
		if(IsPaidByPlatform(reply.prodId)) {
			if(!agreedPrice)
				return Verdict::PAY;
			Log::Error(reply.prodId + " costs money, and the player has agreed to pay coupons");
			return Verdict::PRICE_UNKNOWN;
		}
		if(!reply.price)
			return SyncRelease::ArePricesOld() ? Verdict::PRICE_UNKNOWN : Verdict::PAY;
		// The shelf may be older than the server's prices.
		return agreedPrice.value_or(*reply.price) == *reply.price ? Verdict::PAY : Verdict::PRICE_CHANGED;
	}

	void Pay(const PayChannel::Order &order)
	{
		const bool isForMoney = IsPaidByPlatform(order.prodId);
		const bool isAccepted = isForMoney ? Orders::AcceptForMoney(order.prodId, order.orderId) : Orders::AcceptForCoupons(order.prodId);
		if(!isAccepted)
			return;
		StoreEx::OnAccepted(order.prodId, order.orderId);
		if(isForMoney)
			ReqSdkBuy(order);
		else
			NetSender::StoreFishBuy(order.prodId, order.orderId);
	}

	void OfferForNewPrice(const Text &prodId, int price)
	{
		const Text name = Config::products.Get(prodId, &Config::ProductConf::displayName);
		CouponSale::Offer({.order = prodId, .name = name, .price = price}, "string_price_has_changed");
	}

	// The price on the screen is outdated, so nothing is bought: the next start loads the new prices, if there is room for them.
	void TellOfNewPrices() { MessageBox::ShowText(SyncOne::IsDiskFull() ? "string_devicefull" : "string_newcontent"); }

	// The server wants another price for an order than the player has read.
	void AskForPrice(const PricedOrder &order)
	{
		const auto &[currency, amount, itemId, count, goods] = order.price;
		auto pay = [order] {
			PricedOrders::SendAt(order.price,
				[&] { RequestTracker::SendFor(order.causes, [&] { NetCenter::Send(order.request, order.kind); }); });
		};
		if(currency == CurrencyId::COUPONS)
			return CouponSale::Offer({.order = pay, .name = goods, .price = int(amount)}, "string_price_has_changed");
		const Text question = Texts::Format(Config::Str("string_price_in_diamonds"), {Numbers::Format(amount)});
		const Subject subject{.itemId = itemId ? itemId : CurrencyId::DIAMONDS, .count = count};
		MessageBox::AskAbout(subject, question, "string_goumai", pay);
	}

	void DealOrderTransaction(const StoreFishOrderTransaction &reply)
	{
		if(!reply.code && !Orders::IsPlaced(reply.prodId))
			return Log::Warning("nobody has ordered " + reply.prodId);
		const Verdict verdict = VerdictOn(reply);
		if(verdict == Verdict::PAY)
			return Pay({.prodId = reply.prodId, .orderId = reply.orderId});

		Orders::AllowNext(reply.prodId);
		if(verdict == Verdict::PRICE_CHANGED)
			return OfferForNewPrice(reply.prodId, *reply.price);
		if(verdict == Verdict::PRICE_UNKNOWN)
			return TellOfNewPrices();
		StoreEx::OnRefused(reply.prodId);
		MessageBox::ShowText(reply.errorInfo());
	}
}

AT_START { PricedOrders::ask = &AskForPrice; }

HANDLE("store_fish_order_transaction", const MsgStoreFishOrderTransaction &msg) { DealOrderTransaction(msg); }

LISTEN("evt_price_unknown") { TellOfNewPrices(); }
}
