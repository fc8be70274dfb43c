#pragma once

#include "client/ui/questions/Subject.h"

namespace Rivu {
// Something that is sold for coupons.
struct CouponGoods {
	// The id of a product, or what sends the request for goods that are no product.
	std::variant<Text, std::function<void()>> order;
	// Shown before the name, if it is given.
	Text count = "";
	// The goods in the player's language, or the key of that text.
	Text name;
	// What the player has read, in coupons. If the server asks for another price, the player is asked again.
	int price = 0;
	// Shown beside the question whether to buy it. Without one, that shows a cart.
	Subject subject = {};

	// The player has agreed to the price and has enough coupons.
	void Buy() const;
};
}
