// Handles the delivery of what the stores sell: adds it to the wallet and tells the player.
#include "StoreDeliveries.h"

#include "BoughtGoods.h"
#include "GiftMessages.h"
#include "MedalStore.h"
#include "Orders.h"
#include "SlotsStoreModel.h"
#include "Store.h"
#include "StoreEx.h"
#include "StoreSender.h"
#include "client/core/GameRules.h"
#include "client/core/Global.h"
#include "client/core/Numbers.h"
#include "client/core/SkinId.h"
#include "client/messages/ShopMessages.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/net/RequestTracker.h"
#include "client/platform/SDKInterface.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/rewards/GameReward.h"
#include "client/slots/messages/SlotsDataParser.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/tables/Config.h"
#include "client/tables/Items.h"
#include "client/tables/Products.h"
#include "client/tables/Weapons.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"
#include "client/wallet/GainLedger.h"
#include "engine/core/Format.h"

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
		delivery.CallHandler();
		if(Delivery::HasHandler(delivery.prodId))
			return;
		if(!NS_SLOTS::SlotsStoreModel::IsOnShelf(delivery.prodId))
			return GameReward::ShowReward(delivery.BookRewards(), delivery.artifactAddition);
		const Text words = DescribeGoods(delivery.chip, delivery.CountOf("diamond"));
		PopUpQueue::Add(PopUpQueue::REWARD, [words] { MessageBox::ShowText(words); });
		NetSender::RequestStoreConfig();
	}

	// Ends an order whose delivery was lost. False when it has not been paid. New coupons prove that an order for money was paid.
	bool SettleLost(const Orders::OpenOrder &order, const Json &gains, bool areCouponsGone)
	{
		if(order.isForMoney)
			return NetSender::isRealProduct(order.prodId) && gains.Has("conch") && Orders::SettleMoneyOrder(order.prodId, order.orderId);
		return Orders::SettleCouponOrder(order.prodId) && areCouponsGone;
	}

	// Coupons that were bought for another purchase show no message, which would cover that purchase's own.
	void ShowUnlessAwaited(const Delivery &delivery)
	{
		const int64_t coupons = delivery.CountOf("conch");
		if(!coupons)
			GameReward::ShowReward(delivery.BookRewards(), delivery.artifactAddition);
		else if(!StoreEx::IsAwaited(delivery.prodId, delivery.orderId)) {
			BoughtGoods::Show(Texts::Format(Config::Str("string_dianquanhaoqi"), {Numbers::Format(coupons)}),
				{.picture = "store_coupon_1", .coupons = coupons});
		}
	}

	// Reports a purchase to the analytics of advertising.
	void ParseProdDeliveryContent(const Text &prodId)
	{
		if(Obj<Config::ProductConf> product = Config::GetProduct(prodId); product && !Global::forVX)
			SDKInterface::Inst().Report("af_purchase", "gamePurchaseSth", Texts::Number(product->price, "0.##"));
	}

	void ReportFirstPurchase() { SDKInterface::Inst().Report("first_gift_purchase", "first_gift_purchase"); }

	void OpenDailyReward()
	{
		PopUpQueue::Add(PopUpQueue::REWARD, [] {
			if(Me::monthCard().canCheckin && !Where::IsAtTable())
				Popup::Show("ui_shop", "member_reward");
		});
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

ON_DELIVERY(delivery, "coupons", "smallest_coupons")
{
	NetSender::RequestStoreConfig();
	ShowUnlessAwaited(delivery);
	EventCenter::Trigger("evt_conch_charge_success");
	ParseProdDeliveryContent(delivery.prodId);
}

// Payments on a web page. The answer to get_vx_info lists what to report.
ON_DELIVERY(delivery, "_paypal_", "_voucher_", "_sms_", "_ewallet_", "_store_", "_card_", "_bank_")
{
	NetSender::RequestStoreConfig();
	ShowUnlessAwaited(delivery);
	NS_SLOTS::SlotsMsgFactory::RequestVXInfo();
}

// Reports purchases on the web page to the analytics of advertising.
HANDLE("game_get_vx_info", const Json &msg)
{
	const Json *result = NS_SLOTS::SlotsDataParser::JsonObj(msg, "result");
	if(!Global::forVX || !result)
		return;
	for(const Json &id : NS_SLOTS::SlotsDataParser::JArrayObj(*result, "info").Items()) {
		Log::Info("OnVXInfo,prodId is:" + id.ToText());
		if(Obj<Config::ProductConf3> product = Config::GetProduct3(id.ToText()))
			SDKInterface::Inst().Report("af_purchase", "gamePurchaseSth", Texts::Number(product->price, "0.##"), product->currency);
	}
}

ON_DELIVERY(delivery, "goods")
{
	ShowUnlessAwaited(delivery);
	NetSender::RequestStoreConfig();
}

ON_DELIVERY(delivery, "month_card")
{
	EventCenter::Post("noble_gift_buy");
	const bool isFirstCard = Me::monthCard().remainDays <= GameRules::MONTH_CARD_DAYS;
	const Text words = Texts::Format(Config::Str(isFirstCard ? "string_yueka" : "string_yuekaxufei"), {Numbers::Format(delivery.chip)});
	BoughtGoods::Show(words, {.picture = "store_coin_6", .coins = delivery.chip}, &OpenDailyReward);
}

ON_DELIVERY(delivery, "first_purchase")
{
	Store::MarkFirstPurchase();
	NetSender::ChangeWeapon(SkinId::OF_FIRST_PURCHASE);
	GameReward::ShowReward(delivery.BookRewards(), delivery.artifactAddition);
	EventCenter::Trigger("penny_charge_success");
	if(Config::GetProduct(delivery.prodId)->prodType == Config::ProductConf::MONEY) {
		ParseProdDeliveryContent(delivery.prodId);
		ReportFirstPurchase();
	}
}

ON_DELIVERY(delivery, "slots_gift")
{
	Store::MarkSlotsGiftBought();
	GameReward::ShowReward(delivery.BookRewards(), delivery.artifactAddition);
	EventCenter::Trigger("evt_slots_new_store_gift_success");
	ReportFirstPurchase();
}

ON_DELIVERY(delivery, "treasure") { BoughtGoods::Show(Config::Str("string_zhaocaijinbaogoumaichenggong"), {.picture = "store_pack_3"}); }

// Equips a cannon at once.
ON_DELIVERY(delivery, "pack", "best_pack")
{
	const Rewards paid = delivery.BookRewards();
	for(const MsgGiftItem &item : paid) {
		if(Config::CheckPaotai(item._id))
			NetSender::ChangeWeapon(Config::GetPaotaiId(item._id));
	}
	GameReward::ShowReward(paid, delivery.artifactAddition);
	NetSender::RequestGiftShelf();
}

ON_DELIVERY(delivery, "growth_fund")
{
	BoughtGoods::Show(Config::Str("string_chengzhangjijingoumaiwancheng"), {.picture = "store_fund_1"});
	NetSender::RequestGrowthFund();
	EventCenter::Trigger("evt_buy_grow_up_sucess");
}

// The dice are used in the slots hall. Their own window says that they have come.
ON_DELIVERY(delivery, "golden_dice")
{
	if(!Popup::IsOpen("slots_sign_in_paid"))
		MessageTip::ShowText("string_signinchargesucc");
	EventCenter::Trigger("evt_on_productdelivery", {delivery.prodId});
}

ON_DELIVERY(delivery, "cannon_pack")
{
	BoughtGoods::ShowPack();
	EventCenter::Trigger("weapon_gift_buy", {delivery.prodId});
}

ON_DELIVERY(delivery, "upgrade_pack") { EventCenter::Trigger("weapon_upgrade_gift_buy", {delivery.prodId}); }
}
