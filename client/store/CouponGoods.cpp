/*
 * Sends an agreed purchase for coupons, either as a product order or through the function stored
 * in its place.
 */
#include "CouponGoods.h"

#include "Orders.h"
#include "StoreSender.h"
#include "client/net/PricedOrders.h"

using namespace std;

namespace Rivu {
void CouponGoods::Buy() const
{
	const Text *prodId = get_if<Text>(&order);
	if(!prodId)
		return PricedOrders::SendAt({.currency = CurrencyId::COUPONS, .amount = price, .goods = name}, get<function<void()>>(order));
	// The agreed price is noted before the request goes out, so that it is known when the answer
	// comes.
	Orders::AgreeToPrice(*prodId, price);
	NetSender::OrderTransaction(*prodId);
}
}
