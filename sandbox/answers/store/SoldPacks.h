#pragma once

#include "client/tables/Products.h"
#include "sandbox/account/Account.h"

namespace Rivu {
// The packs that the player has bought or claimed. Each is sold once in a life or once a day.
struct SoldPacks {
	static bool Has(const Account &account, const Config::ConfigShop &pack, double now);
	// Keeps the coins that it has paid, so that a sold pack goes on showing them.
	static void Add(Account &account, const Config::ConfigShop &pack, double now, int64_t coins);
	// None for a pack that was not sold, or by an older version.
	static std::optional<int64_t> PaidCoins(const Account &account, const Config::ConfigShop &pack, double now);
};
}
