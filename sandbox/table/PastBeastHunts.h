#pragma once

#include "SeaBeastRanking.h"

namespace Rivu {
// The rankings of past hunts for the Sea Beast. The account has the last ones that the player has seen; others are made up.
struct PastBeastHunts {
	// All hunts of a day, in the form of messages; `day` is written like 20300317.
	static Json RankingsOf(const Account &account, double now, const Text &day);
	static void Add(Account &account, const SeaBeastRanking &ranking);
	// When the last visit was announced; none before the first one.
	static std::optional<double> LastVisitTime(const Account &account);
};
}
