#pragma once

#include "client/core/GameRules.h"
#include "sandbox/Sandbox.h"

namespace Rivu {
// Something that is sold.
struct Goods {
	// MONEY is paid to the platform, all else out of the account.
	enum Currency { MONEY, COUPONS, MEDALS };
	Currency currency = COUPONS;
	// In that currency; money is counted in dollars.
	int64_t price = 0;
	// {{CurrencyId::COINS, 60'000}, {ItemId::LOCK, 2}}
	Account::Counts content{};
	// Called with the delivery, for all that is no item in the account.
	std::function<void()> onDelivery{};
	// Things that follow on later days, [{"name": "user:chip", "count": 30000}].
	Json laterRewards = Json::Array();
};

struct PaidOrder {
	Text orderId, prodId;
	SAVED(orderId, prodId);
};

// Takes orders, and payment in coupons or from the platform. Goods that the platform was paid for are delivered a moment later, or when
// the player is back.
class Cashier : public ServerFeature {
public:
	using ServerFeature::ServerFeature;

	// The products of orders that were not paid yet, by order: {"1700000100-1": "QX28TEXP000610102"}.
	static inline const SavedValue<Json> OPEN_ORDERS{"openOrders", Json::Object()};
	// Orders that the platform was paid for, and that are not delivered yet.
	static inline const SavedValue<std::vector<PaidOrder>> PAID_ORDERS{"paidOrders"};

	// Describes the goods with this id; none when another seller has them.
	using Seller = std::optional<Goods> (*)(Sandbox &server, const Text &prodId);
	static bool Register(Seller seller);
	// All coupons that the player has bought.
	static int64_t BoughtCoupons(const Account &account) { return account.Read(Saved::DOLLARS_PAID) * GameRules::COUPONS_PER_DOLLAR; }

	std::optional<Goods> FindGoods(const Text &prodId) const;
	// The price in the table of goods, which the shop window reads, too.
	static int64_t PriceOf(const Text &prodId);

	// Returns the order's number.
	Text PlaceOrder(const Text &prodId);
	// Call this when the platform confirms that the order was paid.
	void ConfirmPayment(const Text &orderId);
	// Pays with what the account has. False when that is not enough, and for goods that cost money. Goods without an id can be bought, too.
	bool Buy(const Goods &goods);
	// The message about a purchase, with the bonus of the relic.
	Json Receipt(const Text &prodId, const Goods &goods) const;
	// Call this when the client asks for the list of goods: from now on it is told of deliveries.
	void ListenToDeliveries();
	void Update() override;

private:
	void DeliverPaid(const PaidOrder &order);
	void Deliver(const Goods &goods);

	// The visit in which the client has asked for the list; none before.
	std::optional<int> listeningVisit;
	double deliveryTime = 0;
};
}

// Registers a function as a seller: SELLER(DescribeGoods);
#define SELLER(sell) [[maybe_unused]] const bool is##sell##Registered = ::Rivu::Cashier::Register(&sell)
