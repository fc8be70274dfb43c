// What each delivered product does: how it is shown, and what is requested or equipped with it.
#include "BoughtGoods.h"
#include "Store.h"
#include "StoreEx.h"
#include "StoreSender.h"
#include "client/core/EventCenter.h"
#include "client/core/GameRules.h"
#include "client/core/Global.h"
#include "client/core/Numbers.h"
#include "client/core/SkinId.h"
#include "client/messages/paid/Delivery.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/platform/SDKInterface.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/rewards/GameReward.h"
#include "client/slots/messages/SlotsDataParser.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/tables/Products.h"
#include "client/tables/Weapons.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"

using namespace std;

namespace Rivu {
namespace {
	// Coupons that were bought for another purchase show no message, which would cover that purchase's own.
	void ShowUnlessAwaited(const Delivery &delivery)
	{
		const int64_t coupons = delivery.CountOf("conch");
		// Three cases: without coupons the rewards are shown as usual, with coupons a box shows
		// their number, and awaited coupons show nothing.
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
		// Unknown products are not reported. With forVX set, the handler of game_get_vx_info at
		// the end reports instead, so a purchase is not reported from both places.
		if(Obj<Config::ProductConf> product = Config::GetProduct(prodId); product && !Global::forVX())
			SDKInterface::Inst().Report("af_purchase", "gamePurchaseSth", Texts::Number(product->price, "0.##"));
	}

	void ReportFirstPurchase() { SDKInterface::Inst().Report("first_gift_purchase", "first_gift_purchase"); }

	void OpenDailyReward()
	{
		// The conditions are tested inside the queued function, when its turn comes, because the
		// player may have checked in or sat down at a table by then.
		PopUpQueue::Add(PopUpQueue::REWARD, [] {
			if(Me::monthCard().canCheckin && !Where::IsAtTable())
				Popup::Show("ui_shop", "member_reward");
		});
	}
}

ON_DELIVERY(delivery, "coupons", "smallest_coupons")
{
	NetSender::RequestStoreConfig();
	// The message depends on whether another purchase waits for these coupons; the event and the
	// report below are sent in either case.
	ShowUnlessAwaited(delivery);
	EventCenter::Trigger("evt_conch_charge_success");
	ParseProdDeliveryContent(delivery.prodId);
}

// Payments on a web page. The answer to get_vx_info lists what to report.
ON_DELIVERY(delivery, "_paypal_", "_voucher_", "_sms_", "_ewallet_", "_store_", "_card_", "_bank_")
{
	NetSender::RequestStoreConfig();
	ShowUnlessAwaited(delivery);
	// Nothing is reported here, as the products are known only from the answer to this request.
	NS_SLOTS::SlotsMsgFactory::RequestVXInfo();
}

ON_DELIVERY(delivery, "goods")
{
	ShowUnlessAwaited(delivery);
	NetSender::RequestStoreConfig();
}

ON_DELIVERY(delivery, "month_card")
{
	EventCenter::Post("noble_gift_buy");
	// The remaining days are taken to include the new card. If a card had 30 days, 30 left would
	// mean a first card and 45 a renewal. A card bought after the old one ran out counts as a
	// first one again.
	const bool isFirstCard = Me::monthCard().remainDays <= GameRules::MONTH_CARD_DAYS;
	const Text text = Texts::Format(Config::Str(isFirstCard ? "string_yueka" : "string_yuekaxufei"), {Numbers::Format(delivery.chip())});
	// The daily reward is passed as the action on closing, so it is queued only after the player
	// has seen this message.
	BoughtGoods::Show(text, {.picture = "store_coin_6", .coins = delivery.chip()}, &OpenDailyReward);
}

ON_DELIVERY(delivery, "first_purchase")
{
	Store::MarkFirstPurchase();
	// The weapon that belongs to this purchase is requested at once, without waiting for the
	// player to close the reward message.
	NetSender::ChangeWeapon(SkinId::OF_FIRST_PURCHASE);
	GameReward::ShowReward(delivery.BookRewards(), delivery.artifactAddition);
	EventCenter::Trigger("penny_charge_success");
	// Only a product sold for money is reported; one paid for in another way still gets its reward
	// and its event.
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
	// This gift is reported under the same name as the first purchase, with no test of how it was
	// paid.
	ReportFirstPurchase();
}

ON_DELIVERY(delivery, "treasure") { BoughtGoods::Show(Config::Str("string_zhaocaijinbaogoumaichenggong"), {.picture = "store_pack_3"}); }

// Equips a cannon at once.
ON_DELIVERY(delivery, "pack", "best_pack")
{
	// The result is kept because both the search for cannons and the message need it; the rewards
	// are booked just once.
	const Rewards paid = delivery.BookRewards();
	for(const MsgGiftItem &item : paid) {
		// Other items in the pack are passed over. If it holds several cannons, a request goes out
		// for each, in the order of the list.
		if(Config::CheckPaotai(item._id))
			NetSender::ChangeWeapon(Config::GetPaotaiId(item._id));
	}
	GameReward::ShowReward(paid, delivery.artifactAddition);
	// The shelf is requested again, since the purchase may have changed what it offers.
	NetSender::RequestGiftShelf();
}

ON_DELIVERY(delivery, "growth_fund")
{
	BoughtGoods::Show(Config::Str("string_chengzhangjijingoumaiwancheng"), {.picture = "store_fund_1"});
	// Fetches the fund's state anew after the purchase, while the event tells listeners on the
	// client.
	NetSender::RequestGrowthFund();
	EventCenter::Trigger("evt_buy_grow_up_sucess");
}

// The dice are used in the slots hall. Their own window says that they have come.
ON_DELIVERY(delivery, "golden_dice")
{
	if(!Popup::IsOpen("slots_sign_in_paid"))
		MessageTip::ShowText("string_signinchargesucc");
	// Sent whether or not the window is open, with the product's id so that listeners can tell
	// which one came.
	EventCenter::Trigger("evt_on_productdelivery", {delivery.prodId});
}

ON_DELIVERY(delivery, "cannon_pack")
{
	// A delivery that lists contents shows them as rewards; an empty list leads to the general
	// message about a pack.
	if(delivery.content2.Size())
		GameReward::ShowReward(delivery.BookRewards(), delivery.artifactAddition);
	else
		BoughtGoods::ShowPack();
	EventCenter::Trigger("weapon_gift_buy", {delivery.prodId});
}

// Shows no message and requests nothing; whatever follows is left to the listeners of the event.
ON_DELIVERY(delivery, "upgrade_pack") { EventCenter::Trigger("weapon_upgrade_gift_buy", {delivery.prodId}); }

// Reports purchases on the web page to the analytics of advertising.
HANDLE("game_get_vx_info", const Json &msg)
{
	const Json *result = NS_SLOTS::SlotsDataParser::JsonObj(msg, "result");
	// Ends quietly if forVX is not set or the answer has no result, so the purchases reported
	// directly above are not reported here too.
	if(!Global::forVX() || !result)
		return;
	for(const Json &id : NS_SLOTS::SlotsDataParser::JArrayObj(*result, "info").Items()) {
		Log::Info("OnVXInfo,prodId is:" + id.ToText());
		// Ids without an entry in this table are logged but not reported. The currency is sent
		// along with the price, unlike in the report for other purchases.
		if(Obj<Config::ProductConf3> product = Config::GetProduct3(id.ToText()))
			SDKInterface::Inst().Report("af_purchase", "gamePurchaseSth", Texts::Number(product->price, "0.##"), product->currency);
	}
}
}
