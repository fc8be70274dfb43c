/*
 * Carries one wanted purchase per player from the question to the delivery. Buy asks, Order sends
 * the order for coupons and stores the purchase in waiting, OnAccepted adds the order number, and
 * OnDelivery buys the goods when product and number match. A refusal of the pack or a newer order
 * clears waiting.
 */
#include "StoreEx.h"

#include "Orders.h"
#include "Store.h"
#include "StoreSender.h"
#include "client/core/Listen.h"
#include "client/core/Numbers.h"
#include "client/player/Me.h"
#include "client/tables/Config.h"
#include "client/tables/Products.h"
#include "client/ui/questions/MessageBox.h"
#include "engine/core/Format.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
namespace {
	// Scripts read empty ids while no purchase waits.
	Text CouponProdId() { return StoreEx::waiting() ? StoreEx::waiting()->couponProdId : Text(); }

	Text TargetProdId()
	{
		// Wanted goods whose order holds something other than a Text give an empty id, too.
		const Text *id = StoreEx::waiting() ? get_if<Text>(&StoreEx::waiting()->wanted.order) : nullptr;
		return id ? *id : Text();
	}
}

void StoreEx::Buy(const CouponGoods &wanted)
{
	// Some packs always include the coupons: with a sufficient balance, buys the full price.
	const int missing = wanted.price > Me::conch() ? wanted.price - Me::conch() : wanted.price;
	// A price of 50 with 30 coupons looks for a pack for 20; with 60 coupons, for one of 50.
	const int innerId = Config::GetInnerId(missing);
	const Text pack = Store::GetConchProdId(innerId);
	Obj<Config::ConfigShop> row = Config::GetStoreConfig(innerId);
	if(pack.empty() || !row)
		return MessageBox::ShowText("string_fail_dianquannotenough");

	const Text goods = wanted.count + (wanted.count.empty() ? "" : " ") + Config::Str(wanted.name);
	const Text price = "$" + Texts::Number(row->price, "0.##");
	const Text question = Texts::Format(Config::Str("string_dianquanbuzuchongzhichenggonghouzhijiegoumai"),
		{Numbers::Format(missing), goods, Numbers::Format(row->number), price});
	// The order is made only after the player's answer, so the callback keeps a copy instead of
	// the reference to wanted.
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
	// A delivery before OnAccepted does not match, since an orderId without a value equals no
	// text.
	if(!IsAwaited(prodId, orderId))
		return;
	// Copies first, as Reset destroys the purchase. Reset comes before Buy, so that it cannot
	// erase a wait that Buy may start.
	const CouponGoods wanted = waiting->wanted;
	Reset();
	wanted.Buy();
}

void StoreEx::Order(const Purchase &purchase)
{
	// While an order for this pack has no answer yet, no second one is sent, and waiting stays as
	// it is.
	if(Orders::AwaitsAnswer(purchase.couponProdId))
		return;
	// Every order ends the wait for an earlier one, so this wait begins afterwards.
	NetSender::OrderTransaction(purchase.couponProdId);
	waiting = purchase;
}

// Whatever the player orders now, an earlier purchase no longer waits.
LISTEN("order_transaction") { StoreEx::Reset(); }

REFLECT(StoreEx, Shared)
{
	STATICS(OnDelivery, Reset);
	AddStaticProperty("currCouponProdId", &CouponProdId);
	AddStaticProperty("currTargetProdId", &TargetProdId);
}
}
