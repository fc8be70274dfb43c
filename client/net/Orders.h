#pragma once

#include "Json.h"

namespace Rivu {
// Orders that are on their way, by product, so that a purchase counts once: however often a button is pressed, however late
// or often the server answers, and after a new start.
struct Orders {
	// False while the same thing is ordered already.
	static bool Place(const Text &prodId);
	static bool IsOn(const Text &prodId);
	// The server takes it, now it has to be paid. False when another order for the same thing has gone on already, or the player
	// would be asked for money and has moved on.
	static bool Accept(const Text &prodId, const Text &orderId, bool isForMoney);
	// What was paid with coupons is there, or refused. False when that was told before.
	static bool Settle(const Text &prodId);
	// It can be ordered again.
	static void End(const Text &prodId);
	// What the platform was paid for is there. False when this order's goods have come before.
	static bool Deliver(const Text &prodId, const Text &orderId);

	// Those that may have been paid, and have not come: the product, the order's number, and whether it is for money. After a
	// new start they are open again.
	struct Unsettled {
		Text prodId, orderId;
		bool isForMoney = false;
		void Read(const Json &in) { READ(in, prodId, orderId, isForMoney); }
	};
	static std::vector<Unsettled> Open();
	// Whether the platform may still be paid for one of them.
	static bool AwaitsMoney() { return std::ranges::any_of(Open(), &Unsettled::isForMoney); }
	// One for money has not come for long. True once for each: its word may be lost.
	static bool IsOverdue();
	static void Reopen(const Unsettled &order);
};
}
