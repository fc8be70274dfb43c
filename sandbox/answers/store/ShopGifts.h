#pragma once

#include "PackCard.h"
#include "sandbox/account/Account.h"

namespace Rivu {
// From the third day on the shop gives something every second day: free coins and a free pack take turns. Players who did not begin here
// as newcomers get both each day.
struct ShopGifts {
	// How many free coins the shop has, and when the next ones come.
	static Json FreeCoinsToJson(const Account &account, double now);
	// The free pack, also when it was claimed today; none on days without it.
	static std::optional<PackCard> FreePack(const Account &account, double now);
};
}
