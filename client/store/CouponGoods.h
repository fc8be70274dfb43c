#pragma once

#include "client/ui/Subject.h"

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
	// Shown beside the question whether to buy it. Without one, that shows a cart.
	Subject subject = {};

	// The player has agreed to the price and has enough coupons.
	void Buy() const;
};
}
