#pragma once

#include "Sandbox.h"

namespace Rivu {
// The player's level by purchases: a point for each dollar.
struct Vip {
	static void OnLogin(Sandbox &server) { AddPurchase(server, 0); }
	static void AddPurchase(Sandbox &server, int64_t dollars);
};
}
