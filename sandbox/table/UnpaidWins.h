#pragma once

#include "sandbox/Sandbox.h"

namespace Rivu {
// Wins at a table that are still being played out: ticking bombs, open card games. They are kept in the account, so that
// a player who comes back without them is paid by letter.
struct UnpaidWins {
	// How many there are of each reward, by the names that the account has for them.
	using ItemCounts = std::map<Text, int64_t>;
	// The name of the Sea Beast's prizes. Other features have names of their own.
	static constexpr const char *BEAST_PRIZE = "hunt";

	// Replaces all that the feature has not paid yet.
	static void Set(Account &account, const Text &feature, const ItemCounts &itemCounts = {});
	static ItemCounts Of(const Account &account, const Text &feature);
	// Pays what that feature owes, or without one what all of them owe.
	static void MailToPlayer(Sandbox &server, const std::optional<Text> &feature = {});
};
}
