/*
 * Sells a product for coupons: Offer asks the player and sends the order, and `orders` blocks a
 * second one for that product until a server message ends it.
 */
#include "CouponSale.h"

#include "Config.h"
#include "HandlerPlayerProperty.h"
#include "LobbyPopGifts.h"
#include "MessageBox.h"
#include "NetCenter.h"
#include "NetSender.h"

namespace Rivu {
void CouponSale::Offer(const Text &prodId, const Text &count, const Text &name, int price, const Text &question)
{
	struct Order : Shared {
		void Place()
		{
			// Tested again, because another order may have begun while the question was open.
			if(orders[prodId].Begin())
				NetSender::OrderTransaction(prodId);
		}
		Text prodId;
	};
	if(orders[prodId].IsOn())
		return;
	if(HandlerPlayerProperty::conch < price) {
		if(topUp)
			return topUp(prodId, count, name, price);
		NS_SLOTS::LobbyPopGifts::InitPopsStore(NS_SLOTS::ShopType::CONCH);
		return NS_SLOTS::LobbyPopGifts::PopStoreWindow();
	}
	auto order = New<Order>();
	order->prodId = prodId;
	if(Ref<MessageBox> box = MessageBox::Inst())
		box->Show({order.Get(), &Order::Place}, nullptr, Texts::Format(Config::Str(question), {price, Config::Str(name)}));
}

namespace {
	void End(const Json &msg) { CouponSale::orders[msg.At("result").At("prodId").ToText()].End(); }
}

HANDLE("store_fish_order_transaction", const Json &msg)
{
	// Only a refusal, a code other than 0, ends the order here; otherwise it stays open until
	// bought or delivered.
	if(MsgBase::Int(msg.At("result"), "code"))
		End(msg);
}
HANDLE("store_fish_buy", const Json &msg) { End(msg); }
HANDLE("prod_delivery", const Json &msg) { End(msg); }
}
