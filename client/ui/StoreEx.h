#pragma once

#include "Awaited.h"
#include "Texts.h"

namespace Rivu {
// Buys what costs coupons. Who has too few of them first buys a pack that holds enough, and then gets what he wanted.
class StoreEx : public Shared {
public:
	// Asks before it buys. `question` has a place for the price and one for the name.
	static void Sell(const Text &prodId, const Text &count, const Text &nameKey, int price, const Text &question);
	// `needCoupon` is the whole price. The name is a key, or a text by itself.
	static void Buy(const Text &targetProdId, const Text &targetProdCount, const Text &targetProdName, int needCoupon);
	// What was wanted is ordered when its pack has come.
	static void OnDelivery(const Text &prodId);
	// Any other order ends that.
	static void Reset() { currCouponProdId = currTargetProdId = ""; }
	// An order that is neither refused nor delivered yet.
	static inline std::map<Text, Awaited> orders;

	static inline Text currCouponProdId, currTargetProdId;
};
}
