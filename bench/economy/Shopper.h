#pragma once

#include "sandbox/Sandbox.h"

namespace Rivu {
class SimulatedPlayer;

// Spends the money and the diamonds of a simulated player.
class Shopper {
public:
	Shopper(SimulatedPlayer &player, Sandbox &server, int64_t dollarsPerDay) : player(player), server(server), dollarsPerDay(dollarsPerDay)
	{}

	bool HasMoney() const { return dollarsPerDay > 0; }
	// Half of the budget is spent on arrival, first on offers that the player has not had yet. The rest is kept until coins run low.
	void BeginDay(const std::vector<Text> &offers);
	// Buys the smallest packet of coupons.
	void TopUp();
	// Buys a middle-sized packet of coins, for several packets of coupons. False when the budget does not suffice.
	bool TryBuyCoins();
	// Buys all missing crystals, as the forge proposes, if enough diamonds are left for the cannon.
	void BuyCrystals();

private:
	enum class Purchases { FIRST, REPEATED };

	void BuyOffers(const std::vector<Text> &offers, Purchases kind);
	int64_t Coupons() const { return server.account.Count(CurrencyId::COUPONS); }

	SimulatedPlayer &player;
	Sandbox &server;
	const int64_t dollarsPerDay;
	// How many dollars the player may still spend.
	int64_t budget = 0;
	// The offers that the player has bought.
	std::set<Text> bought;
};
}
