#pragma once

#include "engine/core/JsonFields.h"

namespace Rivu {
// Open orders by product. Each purchase counts once, despite repeated taps, late or repeated answers, and restarts.
struct Orders {
	// Notes an order; false while another one for the product awaits its answer.
	static bool Place(const Text &prodId);
	// The price in coupons that the player has read and agreed to, for the next order of the product.
	static void AgreeToPrice(const Text &prodId, int price);
	static std::optional<int> AgreedPrice(const Text &prodId);
	// Whether the product's order awaits an answer, so that the player cannot place the next one yet.
	static bool AwaitsAnswer(const Text &prodId);
	// Whether the player has ordered the product, and the server has not accepted that yet.
	static bool IsPlaced(const Text &prodId);
	// Call one of these when the server has accepted an order, before the payment. False when it was not placed here, when another order
	// for the product has been accepted, or when the player would have to pay money and has moved on.
	static bool AcceptForCoupons(const Text &prodId);
	static bool AcceptForMoney(const Text &prodId, const Text &orderId);
	// Allows the next order for the product, as this one has failed.
	static void AllowNext(const Text &prodId);
	// Call this after the delivery or the refusal of an order paid with coupons. False for a repeated answer.
	static bool SettleCouponOrder(const Text &prodId);
	// Call this after the delivery of an order paid through the platform. False when it has been delivered before.
	static bool SettleMoneyOrder(const Text &prodId, const Text &orderId);

	// An order that may be paid and is not delivered yet. LastVisit keeps these, and Reopen restores them after a restart.
	struct OpenOrder {
		Text prodId, orderId;
		bool isForMoney = false;
		void Read(const Json &in) { READ(in, prodId, orderId, isForMoney); }
	};

	// One entry for each delivery that is awaited.
	static std::vector<OpenOrder> OpenOrders();
	// Whether a payment through the platform may still be under way.
	static bool AwaitsPayment() { return std::ranges::any_of(OpenOrders(), &OpenOrder::isForMoney); }
	// Whether an order for money has become overdue: the message of its delivery may be lost. Tells so once for each order.
	static bool TakeNewlyOverdue();
	static void Reopen(const std::vector<OpenOrder> &open);
};
}
