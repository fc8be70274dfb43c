#pragma once

#include "sandbox/shared/RivalScores.h"

namespace Rivu {
// The hunters of a day or a week with the player among them, the best one first.
struct SharkRanking {
	using Hunter = RivalScores::Rival;

	// `elapsedShare` is the part of the time that is over.
	static SharkRanking OfDay(int64_t ownDamage, int64_t day, double elapsedShare = 1);
	static SharkRanking OfWeek(int64_t ownDamage, double elapsedShare = 1);
	// None for a player who is not in the list.
	std::optional<int> PlayersRank() const;

	std::vector<Hunter> hunters;
};
}
