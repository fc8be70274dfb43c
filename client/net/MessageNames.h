#pragma once

#include "engine/core/Json.h"

namespace Rivu {
// What the name of a request or a message tells about it: its cmd and action, such as "game_hitNian".
class MessageNames {
public:
	static Text Of(const Json &request);
	// The name without the prefix, by which a request and its answer are matched.
	static Text Short(const Text &name);

	// Whether the server takes coupons or diamonds at once. After an order it names the price, and waits for the payment.
	static bool Buys(const Text &name);
	// Whether a request of this name can cost coupons or diamonds.
	static bool CanCost(const Text &name);
	// Whether a request of this name costs and brings nothing on any server: content may send it whenever it likes.
	static bool OnlyAsks(const Text &name);

	// Whether a message, given by its short name, never repeats, so that a second equal one is a copy.
	static bool IsUnique(const Text &message);
	// Whether the message, given by its short name, contains a state, though no query of its name is sent.
	static bool HasState(const Text &message);
};
}
