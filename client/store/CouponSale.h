#pragma once

#include "Texts.h"

namespace Rivu {
// What windows sell for coupons.
struct CouponSale {
	// Asks before it buys; `question` has a place for the price and one for the name, or none. The name is a key, or a text by
	// itself. Who has too few coupons is offered a pack that holds enough, and then gets what he wanted.
	static void Offer(const Text &prodId, const Text &count, const Text &name, int price, const Text &question);
	// The same for what is no product: `buy` asks the server for it.
	static void Offer(const Text &name, int price, const Text &question, std::function<void()> buy);
};
}
