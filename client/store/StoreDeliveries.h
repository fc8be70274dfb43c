#pragma once

#include "client/messages/paid/Delivery.h"

namespace Rivu {
// What the player has ordered and paid arrives.
struct StoreDeliveries {
	// Shows the goods, then buys what the player wanted the coupons for.
	static void Deliver(const Delivery &delivery);
	// Delivers an order whose message was lost. `gains`: all that came without a message; `areCouponsGone`: some were spent.
	static void DeliverLost(const Json &gains, bool areCouponsGone);
};
}
