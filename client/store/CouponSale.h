#pragma once

#include "Texts.h"

namespace Rivu {
// Sells goods for coupons.
struct CouponSale {
	// Asks before the purchase; `question` may have a place for the price and one for the name. The name is a key, or a plain
	// text. A player with too few coupons is offered a pack of coupons, whose delivery then triggers the purchase.
	static void Offer(const Text &prodId, const Text &count, const Text &name, int price, const Text &question);
	// Sells goods without a product id in the same way; `buy` sends the request.
	static void Offer(const Text &name, int price, const Text &question, std::function<void()> buy);
};
}
