#pragma once

#include "sandbox/Sandbox.h"

namespace Rivu {
namespace Saved {
	// The highest VIP level whose gift was paid.
	inline const SavedValue<int> PAID_VIP_LEVEL{"paidVipLevel"};
}

// The gifts for new VIP levels.
struct VipGifts {
	// Celebrates and pays levels that the player has reached.
	static void PayNewLevels(Sandbox &server);

	static void AddPurchase(Sandbox &server, int64_t dollars)
	{
		server.account.Increase(Saved::DOLLARS_PAID, dollars);
		PayNewLevels(server);
	}
};
}
