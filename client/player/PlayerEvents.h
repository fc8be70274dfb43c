// Events about a player, this one or another at the table.
#pragma once

#include "ReadArgs.h"

namespace Rivu {
// "player_leave"
struct PlayerLeft {
	int64_t userId = 0;
	int seatId = 0;
};

// "gold_info_change", "diamond_info_change"
struct BalanceChanged {
	int64_t userId = 0, amount = 0;
};
}
