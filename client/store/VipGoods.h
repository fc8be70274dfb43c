#pragma once

namespace Rivu {
// Some items are only sold from a VIP level on.
struct VipGoods {
	// The key of the text for a player whose level is too low to buy that item; null for anybody who may.
	static const char *WhyNotSold(int itemId);
};
}
