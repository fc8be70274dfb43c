#pragma once

#include "sandbox/Sandbox.h"

namespace Rivu {
// The gifts for new VIP levels.
struct VipGifts {
	// The highest level whose gift was paid.
	static inline const SavedValue<int> PAID_LEVEL{"vipLevel"};

	// Celebrates and pays levels that the player has reached.
	static void PayNewLevels(Sandbox &server);

	static void AddPurchase(Sandbox &server, int64_t dollars)
	{
		server.account.Increase(Saved::DOLLARS_PAID, dollars);
		PayNewLevels(server);
	}
};
}
