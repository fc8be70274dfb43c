#pragma once

#include "Texts.h"

namespace Rivu {
class Account;

// The other players of this world: those that sit at the fish tables, and some who do not.
struct OtherPlayers {
	struct Ranked {
		int seat, robot, level;
		int64_t coins, lasers;
	};

	// A competitor of a run.
	struct Rival {
		int64_t id, score;
	};

	// What lists show of a player.
	struct Face {
		Text name;
		int vip;
	};

	// So many sit at no table: their ids follow the player's own.
	static constexpr int64_t PLAYERS_ELSEWHERE = 100;

	// Each of the others plays at one seat, where they take turns.
	struct Place {
		int seat, robot;
	};

	static constexpr int ROBOTS_PER_SEAT = 20;
	static constexpr int64_t FIRST_ID = 20000, IDS_PER_ROBOT = 10;
	static int64_t UserIdAt(int seat, int robot) { return FIRST_ID + seat + IDS_PER_ROBOT * robot; }
	// None for an id that no seat has.
	static std::optional<Place> PlaceOf(int64_t userId);
	// Empty for a player who does not exist. No other player has the player's own name.
	static Text NameOf(const Account &account, int64_t userId);
	// 0 for a player who does not exist.
	static int64_t UserIdOf(const Account &account, const Text &name);
	static int VipLevelOf(int64_t userId) { return int(userId / 10 + userId) % 5; }
	// Name and VIP level, of another player or of the player.
	static Face FaceOf(const Account &account, int64_t userId);

	// The players in the ranking, the richest first.
	static constexpr Ranked RANKED[] = {
		{1, 3, 140, 887'229'855, 600},
		{2, 5, 137, 431'748'253, 300},
		{3, 8, 94, 110'702'735, 200},
		{4, 2, 71, 53'184'564, 150},
		{1, 9, 48, 23'264'602, 70},
		{2, 11, 35, 9'450'310, 30},
		{3, 14, 22, 3'207'900, 12},
		{4, 6, 14, 830'440, 5},
		{1, 16, 6, 96'200, 2},
	};

	static bool IsRanked(int64_t userId)
	{
		return std::ranges::any_of(RANKED, [=](const Ranked &other) { return UserIdAt(other.seat, other.robot) == userId; });
	}

	// The competitors of a run. Their scores scatter as people's do, and grow whenever one of them plays. The best has `best`
	// in the end, the last one `least`; `share` of the run is over.
	static std::vector<Rival> Rivals(int count, int64_t run, double best, double least, double share);
	// How strong the competitors of a run are, between 0 and 1.
	static double RivalStrength(int64_t run);
};
}
