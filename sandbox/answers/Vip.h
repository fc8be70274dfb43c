#pragma once

#include "Sandbox.h"

namespace Rivu {
// The player's level by purchases: a point for each dollar.
struct Vip {
	static void OnLogin(Sandbox &server) { Pay(server, 0); }
	static void Pay(Sandbox &server, int64_t dollars);
};
}
