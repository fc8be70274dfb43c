// Events about a player, this one or another at the table.
#pragma once

#include "client/core/Raise.h"

namespace Rivu {
struct PlayerLeft {
	static constexpr const char *EVENT = "player_leave";
	int64_t userId = 0;
	int seatId = 0;
};

// The player owns a better cannon, and no message has told so.
struct BetterCannonFound {
	static constexpr const char *EVENT = "evt_better_cannon_found";
	int weaponId = 0;
};

struct CoinsChanged {
	static constexpr const char *EVENT = "gold_info_change";
	int64_t userId = 0, amount = 0;
};

struct DiamondsChanged {
	static constexpr const char *EVENT = "diamond_info_change";
	int64_t userId = 0, amount = 0;
};
}
