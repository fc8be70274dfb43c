#pragma once

#include "Sandbox.h"

namespace Rivu {
// The player's level by purchases: a point for each dollar.
struct Vip {
	// Derives the level from all purchases, and celebrates and pays a new one.
	static void Refresh(Sandbox &server);

	static void AddPurchase(Sandbox &server, int64_t dollars)
	{
		server.account.Increase(Notes::DOLLARS_PAID, dollars);
		Refresh(server);
	}
};
}
