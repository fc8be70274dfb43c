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
	// The picture beside the question whether to buy it, by its name in `message_box`; empty for a cart.
	Text picture = "";
	// Sends the request for goods without a product id.
	std::function<void()> buy = nullptr;
};
}
