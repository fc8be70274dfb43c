// Handles the delivery of what the stores sell: adds it to the wallet and tells the player.
#include "StoreDeliveries.h"

#include "MedalStore.h"
#include "Orders.h"
#include "PackMessages.h"
#include "SlotsStoreModel.h"
#include "StoreEx.h"
#include "StoreSender.h"
#include "client/core/EventCenter.h"
#include "client/core/Numbers.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/net/RequestTracker.h"
#include "client/rewards/GameReward.h"
#include "client/tables/Config.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/questions/MessageBox.h"
#include "client/wallet/GainLedger.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"

using namespace std;

namespace Rivu {
namespace {
	// For goods of the slots hall without a handler.
	Text DescribeGoods(int64_t coins, int64_t diamonds)
	{
		const Text coinText = Numbers::Format(coins);
		const Text diamondText = Numbers::Format(diamonds);
		if(coins && diamonds)
			return Texts::Format(Config::Str("string_zuanshijinbihaoqi"), {coinText, diamondText});
		if(coins)
			return Texts::Format(Config::Str("string_jinbihaoqi"), {coinText});
		if(diamonds)
			return Texts::Format(Config::Str("string_zuanshihaoqi"), {diamondText});
		return Config::Str("string_chognzhihenggong");
	}

	void CallHandlerOrShow(const Delivery &delivery)
	{
		const bool isHandled = delivery.CallHandler();
		EventCenter::Trigger("evt_delivered", {delivery.prodId});
		EventCenter::Trigger("evt_vip_info_change");
		if(isHandled)
			return;
		if(!NS_SLOTS::SlotsStoreModel::IsOnShelf(delivery.prodId))
			return GameReward::ShowReward(delivery.BookRewards(), delivery.artifactAddition);
		const Text text = DescribeGoods(delivery.chip(), delivery.CountOf("diamond"));
		PopUpQueue::Add(PopUpQueue::REWARD, [text] { MessageBox::ShowText(text); });
		NetSender::RequestStoreConfig();
	}

	// Ends an order whose delivery was lost. False when it has not been paid. New coupons prove that an order for money was paid.
	bool SettleLost(const Orders::OpenOrder &order, const Json &gains, bool areCouponsGone)
	{
		if(order.isForMoney)
			return NetSender::isRealProduct(order.prodId) && gains.Has("conch") && Orders::SettleMoneyOrder(order.prodId, order.orderId);
		return Orders::SettleCouponOrder(order.prodId) && areCouponsGone;
	}
}

// Some handlers show the goods in a window, others tell of them in words.
void StoreDeliveries::Deliver(const Delivery &delivery)
{
	map<int, int64_t> goods;
	for(const auto &[name, count] : delivery.content2.Members()) {
		if(int id = GetItemIdInClient(name))
			goods[id] = count.As<int64_t>();
	}
	GainLedger::ShowExactly(goods, [&] { CallHandlerOrShow(delivery); });
	// Coupons may have been bought for something else, which comes next.
	StoreEx::OnDelivery(delivery.prodId, delivery.orderId);
}

// The first order that was paid takes the gains. Other gains may have any source, and are shown without an order.
void StoreDeliveries::DeliverLost(const Json &gains, bool areCouponsGone)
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
		EventCenter::Trigger("huanqu_success", {msg.prodId});
		NetSender::RequestStoreConfig();
	}
	else
		StoreDeliveries::Deliver(msg);
}

HANDLE("prod_delivery", const MsgProductDelivery &msg)
{
	if(msg.isError)
		return Log::Warning("OnProductDelivery Error");
	if(!Orders::SettleMoneyOrder(msg.prodId, msg.orderId))
		return Log::Info("delivered before: " + msg.orderId);
	StoreDeliveries::Deliver(msg);
}

HANDLE("game_gift_store_free_get", const MsgGiftStoreReward &msg)
{
	if(msg.code)
		return MessageBox::ShowText("string_lingqushibai");
	GameReward::ShowReward(BookRewards(msg.rewards));
	NetSender::RequestGiftShelf();
}
}
