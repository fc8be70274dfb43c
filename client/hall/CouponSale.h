#pragma once

#include "Awaited.h"
#include "Texts.h"

namespace Rivu {
// What windows sell for coupons. An order that is under way is not placed twice.
struct CouponSale {
	// Asks before it buys; `question` has a place for the price and one for the name, or none. The name is a key, or a text by itself.
	static void Offer(const Text &prodId, const Text &count, const Text &name, int price, const Text &question);

	// For those who have too few of them: buys a pack that holds enough, and then what they wanted. The store sets it.
	static inline void (*topUp)(const Text &prodId, const Text &count, const Text &name, int price) = nullptr;
	// Until they are refused or delivered.
	static inline std::map<Text, Awaited> orders;
};
}
