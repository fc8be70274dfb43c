#pragma once

#include "CouponGoods.h"

namespace Rivu {
// Sells something for coupons. Every button that does so goes this way.
struct CouponSale {
	// Asks before the purchase; `question` may have a place for the price and one for the name. A player with too few coupons is offered
	// a pack of coupons, whose delivery then triggers the purchase.
	static void Offer(const CouponGoods &goods, const Text &question);
};
}
