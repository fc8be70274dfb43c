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
}
