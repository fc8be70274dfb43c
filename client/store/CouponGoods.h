#pragma once

#include "Subject.h"

namespace Rivu {
// Something that is sold for coupons.
struct CouponGoods {
	Text prodId = "";
	// Shown before the name, if it is given.
	Text count = "";
	// A key, or a plain text.
	Text name;
	int price = 0;
	// Shown beside the question whether to buy it. Without one, that shows a cart.
	Subject subject = {};
	// Sends the request for goods without a product id.
	std::function<void()> buy = nullptr;
};
}
