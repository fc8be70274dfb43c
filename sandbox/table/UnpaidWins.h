#pragma once

#include "Sandbox.h"

namespace Rivu {
// What the player has won at a table and not yet played out: bombs that tick, cards that lie open. It stands in his books,
// so it outlives him, his line and this server; whoever comes back without it is paid, and told.
struct UnpaidWins {
	// By the names of rewards. All that this feature owes him from now on; nothing takes it back.
	using Things = std::map<Text, int64_t>;
	static void Set(Books &books, const Text &feature, const Things &things = {});
	static Things Of(const Books &books, const Text &feature);
	// That of one feature, or of all.
	static void Pay(Sandbox &server, const Text &feature = "");
};
}
