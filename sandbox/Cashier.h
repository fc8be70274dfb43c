#pragma once

#include "Sandbox.h"

namespace Rivu {
// What somebody sells.
struct Goods {
	// In coupons, or in the platform's money.
	int64_t price = 0;
	bool isForMoney = false;
	// As a delivery names them: {"chip": 60000, "item:13101": 2}
	Json content = Json::Object();
	// What else it changes.
	std::function<void()> handOver;
	// What it is paid with, by its name in the books.
	const char *coin = Books::COUPONS;
	// What follows in time, [{"name": "user:chip", "count": 30000}].
	Json later = Json::Array();
};

// Takes orders, coupons for them, and what the platform has been paid. That is handed over a moment later, or when the
// player is back.
class Cashier : public ServerFeature {
public:
	using ServerFeature::ServerFeature;

	// Whoever sells something says what it is, by its id; none for the goods of others.
	using Seller = std::optional<Goods> (*)(Sandbox &server, const Text &prodId);
	static bool Know(Seller seller);
	std::optional<Goods> Find(const Text &prodId) const;
	// As the table of goods says, which the window that sells it reads, too.
	static int64_t PriceOf(const Text &prodId);
	// What deliveries call "chip" is "user:chip" in the books.
	static Text Booked(const Text &thing);

	// The number of the order.
	Text Order(const Text &prodId);
	// The platform says that it has the money.
	void Pay(const Text &orderId);
	// From the player's purse: false when there is too little in it. Whatever costs coupons goes this way, whether it has an id or not.
	bool Buy(const Goods &goods);
	// What the player is told of it, with what his relic has added.
	Json Receipt(const Text &prodId, const Goods &goods) const;
	// How often he has bought something, for money or coupons. What costs medals was won.
	int64_t Purchases() const;
	// He looks at what there is, so he is in.
	void Greet();
	void Update() override;

private:
	void HandOver(const Goods &goods);
	Json &Notes() { return server.books.notes; }

	// The visit in which he has been greeted.
	int greeted = 0;
	double due = 0;
};
}
