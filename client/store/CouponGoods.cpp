#include "CouponGoods.h"

#include "Orders.h"
#include "StoreSender.h"

using namespace std;

namespace Rivu {
void CouponGoods::Buy() const
{
	const Text *prodId = get_if<Text>(&order);
	if(!prodId)
		return get<function<void()>>(order)();
	Orders::AgreeToPrice(*prodId, price);
	NetSender::OrderTransaction(*prodId);
}
}
