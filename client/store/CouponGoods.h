#pragma once

#include "Texts.h"

namespace Rivu {
// Something that is sold for coupons.
struct CouponGoods {
	// The id of a product, or what sends the request for goods without one.
	std::variant<Text, std::function<void()>> order;
	// Shown before the name, if it is given.
	Text count = "";
	// A key, or a plain text.
	Text name;
	int price = 0;
	// The picture beside the question whether to buy it, by its name in `message_box`; empty for a cart.
	Text picture = "";

	// The player has agreed to the price and has enough coupons.
	void Buy() const;
};
}
