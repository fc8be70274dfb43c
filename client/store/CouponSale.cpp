#include "CouponSale.h"

#include "Config.h"
#include "Me.h"
#include "MessageBox.h"
#include "Numbers.h"
#include "Orders.h"
#include "Purchases.h"
#include "StoreSender.h"

namespace Rivu {
void CouponSale::Offer(const Text &prodId, const Text &count, const Text &name, int price, const Text &question)
{
	struct Order : Shared {
		void Place() { NetSender::OrderTransaction(prodId); }
		Text prodId;
	};
	if(Orders::IsOn(prodId))
		return;
	if(Me::conch < price)
		return StoreEx::Buy(prodId, count, name, float(price));
	auto order = New<Order>();
	order->prodId = prodId;
	if(Ref<MessageBox> box = MessageBox::Inst())
		box->Show({order.Get(), &Order::Place}, nullptr, Texts::Format(Config::Str(question), {Numbers::Grouped(price), Config::Str(name)}));
}
}
