#include "Store.h"

#include "MedalStore.h"
#include "Orders.h"
#include "SlotsSel.h"
#include "SlotsStoreModel.h"
#include "StoreEx.h"
#include "StoreSender.h"
#include "client/core/GameRules.h"
#include "client/core/Global.h"
#include "client/core/Listen.h"
#include "client/core/Numbers.h"
#include "client/downloads/SyncRelease.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/models/GameNotify.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/rewards/GameReward.h"
#include "client/tables/Config.h"
#include "client/tables/Items.h"
#include "client/tables/Products.h"
#include "client/ui/questions/MessageBox.h"
#include "client/wallet/GainLedger.h"
#include "engine/core/Format.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
namespace {
	template <class T> void UpdateShelf(vector<T> &shelf, const vector<T> &sent)
	{
		if(!sent.empty())
			shelf = sent;
	}

	// Scripts read empty ids while no purchase waits.
	Variant CouponProdId(void *) { return StoreEx::waiting() ? StoreEx::waiting()->couponProdId : Text(); }

	Variant TargetProdId(void *)
	{
		const Text *id = StoreEx::waiting() ? get_if<Text>(&StoreEx::waiting()->wanted.order) : nullptr;
		return id ? *id : Text();
	}

	// Ends an order whose delivery was lost. False when it has not been paid. New coupons prove that an order for money was paid.
	bool SettleLost(const Orders::OpenOrder &order, const Json &gains, bool areCouponsGone)
	{
		if(order.isForMoney)
			return NetSender::isRealProduct(order.prodId) && gains.Has("conch") && Orders::SettleMoneyOrder(order.prodId, order.orderId);
		return Orders::SettleCouponOrder(order.prodId) && areCouponsGone;
	}
}

void Store::Apply(const Shelves &msg)
{
	UpdateShelf(chipShopLists, msg.chipShopLists);
	UpdateShelf(diamondShopLists, msg.diamondShopLists);
	UpdateShelf(conchShopLists, msg.couchShopLists);
	UpdateShelf(giftShopLists, msg.giftShopList);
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

void Store::DealOrderTransaction(const StoreFishOrderTransaction &reply)
{
	if(reply.code) {
		Orders::AllowNext(reply.prodId);
		StoreEx::OnRefused(reply.prodId);
		return MessageBox::ShowText(reply.errorInfo());
	}

	const bool isForMoney = IsPaidByPlatform(reply.prodId);
	// The shelf may be older than the server's prices.
	if(!isForMoney && reply.price && *reply.price != Orders::AgreedPrice(reply.prodId).value_or(*reply.price)) {
		Orders::AllowNext(reply.prodId);
		return Raise(PriceChanged{.prodId = reply.prodId, .price = *reply.price});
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

Text Store::GetConchProdId(int32_t innerId)
{
	if(innerId == GameRules::SMALLEST_PACK_ID)
		return Config::GetProductBy("smallest_coupons", Config::ProductConf::MONEY)->id;
	auto pack = ranges::find(conchShopLists(), innerId, &Shelves::StoreConch::innerId);
	return pack == conchShopLists().end() ? "" : pack->id;
}

// Some handlers show the goods in a window, others tell of them in words.
void Store::Deliver(const Delivery &delivery)
{
	map<int, int64_t> goods;
	for(const auto &[name, count] : delivery.content2.Members()) {
		if(int id = GetItemIdInClient(name))
			goods[id] = count.As<int64_t>();
	}
	GainLedger::ShowExactly(goods, [&] { ShowDelivery(delivery); });
	// Coupons may have been bought for something else, which comes next.
	StoreEx::OnDelivery(delivery.prodId, delivery.orderId);
}

// A product without a handler still shows its content.
void Store::ShowDelivery(const Delivery &delivery)
{
	delivery.CallHandler();
	if(Delivery::HasHandler(delivery.prodId))
		return;
	if(NS_SLOTS::SlotsStoreModel::IsOnShelf(delivery.prodId))
		NS_SLOTS::SlotsStoreModel::ParseProdDeliveryContent(delivery);
	else
		GameReward::ShowReward(delivery.BookRewards(), delivery.artifactAddition);
}

// The first order that was paid takes the gains. Other gains may have any source, and are shown without an order.
void Store::DeliverLost(const Json &gains, bool areCouponsGone)
{
	optional<Orders::OpenOrder> paid;
	for(const Orders::OpenOrder &order : Orders::OpenOrders()) {
		if(SettleLost(order, gains, areCouponsGone) && !paid)
			paid = order;
	}
	if(!paid)
		return;

	// Gives the reward the cause of a normal delivery.
	RequestTracker::SetCause("prod_delivery");
	Delivery delivery;
	delivery.Read({
		{"prodId", paid->prodId},
		{"orderId", paid->orderId},
		{"content2", paid->isForMoney ? Json{{"conch", gains.At("conch")}} : gains},
	});
	Deliver(delivery);
}

bool Store::HasGift() { return HasFreeCoins() || GameNotify::GetNotify("gift_store"); }

void Store::BookFreeCoins()
{
	if(!goldGift)
		return;
	goldGift->isHave = true;
	paidFreeCoins = ReadAndBookRewards({{"user:chip", goldGift->num}});
}

// All other products are paid with coupons.
bool Store::IsPaidByPlatform(const Text &prodId)
{
	Obj<Config::ProductConf> product = Config::GetProduct(prodId);
	return (product && product->prodType == Config::ProductConf::MONEY) ||
		ranges::find(conchShopLists(), prodId, &Shelves::StoreConch::id) != conchShopLists().end();
}

void Store::ReqSdkBuy(const PayChannel::Order &order)
{
	if(NetSender::PaysOnWeb())
		return PayChannel::ReqVX();
	const bool hasChoice = Global::channelType() == "zwhuawei" && NS_SLOTS::SlotsStoreModel::hasVx;
	if(!hasChoice || !NS_SLOTS::SlotsSel::Open(order))
		PayChannel::ReqNormal(order);
}

void StoreEx::Buy(const CouponGoods &wanted)
{
	// Some packs always include the coupons: with a sufficient balance, buys the full price.
	const int missing = wanted.price > Me::conch ? wanted.price - Me::conch : wanted.price;
	const int32_t innerId = Config::GetInnerId(missing);
	const Text pack = Store::GetConchProdId(innerId);
	Obj<Config::ConfigShop> row = Config::GetStoreConfig(innerId);
	if(pack.empty() || !row)
		return MessageBox::ShowText("string_fail_dianquannotenough");

	const Text goods = wanted.count + (wanted.count.empty() ? "" : " ") + Config::Str(wanted.name);
	const Text price = "$" + Texts::Number(row->price, "0.##");
	const Text question = Texts::Format(Config::Str("string_dianquanbuzuchongzhichenggonghouzhijiegoumai"),
		{Numbers::Format(missing), goods, Numbers::Format(row->number), price});
	const Purchase purchase{.couponProdId = pack, .orderId = nullopt, .wanted = wanted};
	MessageBox::AskAbout({.picture = "ticket", .count = row->number}, question, "string_goumai", [purchase] { Order(purchase); });
}

void StoreEx::OnAccepted(const Text &prodId, const Text &orderId)
{
	if(waiting && prodId == waiting->couponProdId)
		waiting->orderId = orderId;
}

void StoreEx::OnRefused(const Text &prodId)
{
	if(waiting && prodId == waiting->couponProdId)
		Reset();
}

void StoreEx::OnDelivery(const Text &prodId, const Text &orderId)
{
	if(!IsAwaited(prodId, orderId))
		return;
	const CouponGoods wanted = waiting->wanted;
	Reset();
	wanted.Buy();
}

void StoreEx::Order(const Purchase &purchase)
{
	if(Orders::AwaitsAnswer(purchase.couponProdId))
		return;
	// Every order ends the wait for an earlier one, so this wait begins afterwards.
	NetSender::OrderTransaction(purchase.couponProdId);
	waiting = purchase;
}

HANDLE("game_prod_list", const MsgStoreConfigFishUpdate &msg)
{
	MedalStore::Apply(msg);
	Store::Apply(msg);
	EventCenter::Trigger("shop_charge_success");
}

HANDLE("store_fish_order_transaction", const MsgStoreFishOrderTransaction &msg) { Store::DealOrderTransaction(msg); }

HANDLE("store_fish_buy", const MsgStoreFishBuy &msg)
{
	if(!Orders::SettleCouponOrder(msg.prodId))
		return;

	const MedalStore::Item *bought = MedalStore::GetMedalItem(msg.prodId);
	if(msg.code) {
		const bool hasTooFewCoupons = msg.code == StoreFishBuy::TOO_LITTLE_MONEY && !bought;
		MessageBox::ShowText(hasTooFewCoupons ? "string_fail_dianquannotenough" : msg.errorInfo());
	}
	else if(bought) {
		MedalStore::BookPurchase(*bought);
		NetSender::RequestStoreConfig();
	}
	else
		Store::Deliver(msg);
}

HANDLE("prod_delivery", const MsgProductDelivery &msg)
{
	if(msg.isError)
		return Log::Warning("OnProductDelivery Error");
	if(!Orders::SettleMoneyOrder(msg.prodId, msg.orderId))
		return Log::Info("delivered before: " + msg.orderId);
	Store::Deliver(msg);
}

HANDLE("game_get_rewards_by_store_free_chip", const MsgStoreGoldGift &msg)
{
	if(msg.code)
		return;
	Store::BookFreeCoins();
	EventCenter::Trigger("evt_store_gold_gift_get");
	// Requests the time of the next free coins.
	NetSender::RequestStoreConfig();
}

HANDLE("game_data", const MsgGameData &msg) { Store::Apply(msg); }

// Whatever the player orders now, an earlier purchase no longer waits.
LISTEN("order_transaction", Args) { StoreEx::Reset(); }

REFLECT(Store, Shared) { STATICS(isPenny, isSlotsNewStoreGift, GetConchProdId); }

REFLECT(StoreEx, Shared)
{
	STATICS(OnDelivery, Reset);
	c.AddStatic({.name = "currCouponProdId", .get = &CouponProdId});
	c.AddStatic({.name = "currTargetProdId", .get = &TargetProdId});
}
}
