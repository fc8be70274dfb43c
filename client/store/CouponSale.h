#pragma once

#include "Texts.h"

namespace Rivu {
// Something that is sold for coupons.
struct CouponGoods {
	Text prodId = "";
	// Shown before the name, if it is given.
	Text count = "";
	// A key, or a plain text.
	Text name;
	int price = 0;
	// Sends the request for goods without a product id.
	std::function<void()> buy = nullptr;
};

struct CouponSale {
	// Asks before the purchase; `question` may have a place for the price and one for the name. A player with too few coupons is offered
	// a pack of coupons, whose delivery then triggers the purchase.
	static void Offer(const CouponGoods &goods, const Text &question);
};
}
