// What orders cost, as the player has read it.
#pragma once

#include "RequestTracker.h"
#include "client/core/ItemId.h"
#include "client/core/Owned.h"

namespace Rivu {
struct OrderPrice {
	// Diamonds or coupons.
	int currency = CurrencyId::DIAMONDS;
	int64_t amount = 0;
	// What it is for: so many of an item, or goods as CouponGoods names them.
	int itemId = 0, count = 0;
	Text goods{};
};

// An order for which the server takes diamonds or coupons at once.
struct PricedOrder {
	Json request;
	RequestKind kind = RequestKind::ONCE_ONLY;
	OrderPrice price;
	// The requests that wait for the order's answer.
	std::set<RequestId> causes{};
};

// Such orders name the price that the player has read. Where the server's tables have another one, it takes nothing and answers with its
// own price, and the player is asked. That happens here, below all buttons, whatever is known of the server's release. A server that knows
// nothing of such prices takes what its tables say.
class PricedOrders {
public:
	// The orders that `send` sends cost this. All others cost what the game's own tables say.
	static void SendAt(const OrderPrice &price, const std::function<void()> &send);
	// Whether the player has agreed to the price of what is being sent.
	static bool IsAgreed() { return agreed; }

	// None for what costs nothing at once, or has a price that nobody has read.
	static std::optional<OrderPrice> PriceOf(const Json &request);
	// Called with each order before it is sent: returns the request that names the price.
	static Json Begin(const PricedOrder &order);
	// Whether a message refuses an order because of its price. Then the player is asked, and nobody else reads the message.
	static bool AskAfterRefusal(const Text &key, const Json &message);

	// Asks the player whether he pays that price. Set by the store.
	static inline void (*ask)(const PricedOrder &order) = nullptr;
	// Whether the server compares prices: it tells so with the player's data.
	static inline Owned<bool, PricedOrders> areChecked = false;
	static void ReadGreeting(const Json &userInfo);

private:
	static inline const OrderPrice *agreed = nullptr;
};
}
