#pragma once

#include "Registered.h"
#include "Sandbox.h"

namespace Rivu {
// What the server takes at once for an order, in diamonds or coupons. An order names the price that the player has read: if the server's
// tables have another one, he is told that, and nothing is taken.
class Prices {
public:
	// None when there is nothing to buy.
	using Price = std::optional<int64_t> (*)(Sandbox &server, const Json &params);
	static bool Register(const char *request, Price price);
	static bool IsKnownFor(const Text &request);
	// Answers an order whose price has changed. False for all others.
	static bool RefuseIfChanged(Sandbox &server, const Text &key, const Json &request);
};
}

// PRICE("gift_buy", Sandbox &server, const Json &params) { return PriceOf(params); }
#define PRICE(request, ...) REGISTERED(std::optional<int64_t>, (__VA_ARGS__), ::Rivu::Prices::Register, request)
