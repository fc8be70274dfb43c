#pragma once

#include "engine/core/Texts.h"
#include "sandbox/account/SavedValue.h"

namespace Rivu {
class Account;

// The other players of this world: those that sit at the fish tables, and some who do not.
struct OtherPlayers {
	// The data of a player that lists show.
	struct Profile {
		Text name;
		int vip;
		SAVED(name, vip);
	};

	// How many players sit at no table. Their ids follow the player's own.
	static constexpr int64_t PLAYERS_ELSEWHERE = 100;
	// Robots sit at the tables, always at the same seat. Those of a seat take turns, and are numbered.
	static constexpr int ROBOTS_PER_SEAT = 20;
	static int64_t UserIdAt(int seatId, int robot);

	// The profile of another player, or of the player himself.
	static Profile ProfileOf(const Account &account, int64_t userId);
	// Empty for a player who does not exist. No other player has the player's own name.
	static Text NameOf(const Account &account, int64_t userId);
	// From 0 to 4, always the same for a player.
	static int VipLevelOf(int64_t userId) { return int(userId / 10 + userId) % 5; }
	// None for a player who does not exist.
	static std::optional<int64_t> UserIdOf(const Account &account, const Text &name);

	struct Ranked {
		int seatId, robot, level;
		int64_t coins, lasers;
		int64_t UserId() const { return UserIdAt(seatId, robot); }
	};

	// The players in the ranking, the richest first.
	static constexpr Ranked RANKED[] = {
		{.seatId = 1, .robot = 3, .level = 140, .coins = 887'229'855, .lasers = 600},
		{.seatId = 2, .robot = 5, .level = 137, .coins = 431'748'253, .lasers = 300},
		{.seatId = 3, .robot = 8, .level = 94, .coins = 110'702'735, .lasers = 200},
		{.seatId = 4, .robot = 2, .level = 71, .coins = 53'184'564, .lasers = 150},
		{.seatId = 1, .robot = 9, .level = 48, .coins = 23'264'602, .lasers = 70},
		{.seatId = 2, .robot = 11, .level = 35, .coins = 9'450'310, .lasers = 30},
		{.seatId = 3, .robot = 14, .level = 22, .coins = 3'207'900, .lasers = 12},
		{.seatId = 4, .robot = 6, .level = 14, .coins = 830'440, .lasers = 5},
		{.seatId = 1, .robot = 16, .level = 6, .coins = 96'200, .lasers = 2},
	};

	static bool IsRanked(int64_t userId);
};
}
