#pragma once

#include "Sandbox.h"

namespace Rivu {
// Wins at a table that are still being played out: ticking bombs, open card games. They are kept in the account, so that
// a player who comes back without them is paid by letter.
struct UnpaidWins {
	// By the names of rewards. Set replaces all that the feature owes.
	using ItemCounts = std::map<Text, int64_t>;
	static void Set(Account &account, const Text &feature, const ItemCounts &itemCounts = {});
	static ItemCounts OwedWins(const Account &account, const Text &feature);
	// Pays what that feature owes, or without one what all of them owe.
	static void MailToPlayer(Sandbox &server, const std::optional<Text> &feature = {});
};
}
