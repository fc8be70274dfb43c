#pragma once

#include "SeaBeastRanking.h"

namespace Rivu {
// The rankings of the last visits that the player has seen.
struct PastBeastHunts {
	// The oldest first.
	static std::vector<SeaBeastRanking> Rankings(const Account &account);
	static void Add(Account &account, const SeaBeastRanking &ranking);
	// When the last visit was announced; none before the first one.
	static std::optional<double> LastVisitTime(const Account &account);
};
}
