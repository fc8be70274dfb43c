#pragma once

#include "CouponGoods.h"
#include "client/core/PerPlayer.h"

namespace Rivu {
// For a player with too few coupons: buys a pack of coupons, and the wanted product once the pack is delivered.
class StoreEx : public Shared {
public:
	static void Buy(const CouponGoods &wanted);
	// The server has accepted an order, or refused it. All but that of the coupons are ignored.
	static void OnAccepted(const Text &prodId, const Text &orderId);
	static void OnRefused(const Text &prodId);
	// Only the delivery of this very order triggers the purchase.
	static void OnDelivery(const Text &prodId, const Text &orderId);

	// Whether a purchase waits for the coupons of this order.
	static bool IsAwaited(const Text &prodId, const Text &orderId)
	{
		return waiting && prodId == waiting->couponProdId && waiting->orderId == orderId;
	}

	static void Reset() { waiting = std::nullopt; }

	// A purchase that waits for an ordered pack of coupons.
	struct Purchase {
		Text couponProdId;
		// The number of that order, once the server has accepted it.
		std::optional<Text> orderId;
		// What the coupons are for.
		CouponGoods wanted;
	};
	static inline PerPlayer<std::optional<Purchase>, StoreEx> waiting;

private:
	static void Order(const Purchase &purchase);
};
}
