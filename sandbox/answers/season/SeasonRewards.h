#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// The rewards for a player's rank in the season: coins, diamonds, and a chest with more.
struct SeasonRewards {
	// The rewards as messages list them, with the chest as one reward.
	static Json OfRank(const Account &account, int rank);
	// How many there are of each item, those in the chest included.
	static Account::Counts ItemCounts(const Json &rewards);
};
}
