#pragma once

#include "client/core/Raise.h"
#include "client/messages/paid/Delivery.h"

namespace Rivu {
struct PearlPackBought {
	static constexpr const char *EVENT = "ZHENZHU_BANKRUPT_BUY_SUCCESS";
	Json content;
	int32_t relicId = 0, relicRatio = 0;
};

// What the player has ordered and paid arrives.
struct StoreDeliveries {
	// Shows the goods, then buys what the player wanted the coupons for.
	static void Deliver(const Delivery &delivery);
	// Delivers an order whose message was lost. `gains`: all that came without a message; `areCouponsGone`: some were spent.
	static void DeliverLost(const Json &gains, bool areCouponsGone);
};
}
