#pragma once

#include "Json.h"

namespace Rivu {
// Open orders by product. Each purchase counts once, despite repeated taps, late or repeated answers, and restarts.
struct Orders {
	// Notes an order; false while another one for the product is pending.
	static bool Place(const Text &prodId);
	// The price in coupons that the player has read and agreed to, for the next order of the product.
	static void Agree(const Text &prodId, int price);
	static std::optional<int> AgreedPrice(const Text &prodId);
	static bool IsPending(const Text &prodId);
	// Call this when the server has accepted an order, before the payment. False when another order for the product has been accepted,
	// or when the payment is for money and the player has moved on.
	static bool Accept(const Text &prodId, const Text &orderId, bool isForMoney);
	// Ends an order paid with coupons, after its delivery or refusal. False for a repeated answer.
	static bool AcceptDelivery(const Text &prodId);
	// Allows new orders for the product.
	static void End(const Text &prodId);
	// Ends an order paid through the platform. False when it has been delivered before.
	static bool Deliver(const Text &prodId, const Text &orderId);

	// An order that may be paid and is not delivered yet. LastVisit keeps these, and Reopen restores them after a restart.
	struct Unsettled {
		Text prodId, orderId;
		bool isForMoney = false;
		void Read(const Json &in) { READ(in, prodId, orderId, isForMoney); }
	};

	static std::vector<Unsettled> OpenOrders();
	// Whether a payment through the platform may still be under way.
	static bool AwaitsPayment() { return std::ranges::any_of(OpenOrders(), &Unsettled::isForMoney); }
	// True when an order for money has become overdue, once for each: the message of its delivery may be lost.
	static bool ReportOverdue();
	static void Reopen(const Unsettled &order);
};
}
