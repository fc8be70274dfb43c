#pragma once

#include "SeaBeastPrizes.h"
#include "sandbox/Sandbox.h"

namespace Rivu {
// The player's reward for hunts, which waits in the account until it is claimed or mailed.
struct SeaBeastReward {
	// Saves the player's damage in a hunt that goes on. Should the server stop in the middle of it, the player is paid for that.
	static void SaveDamage(Account &account, int64_t damage);
	// Adds the prizes of a hunt that is over.
	static void Add(Account &account, const SeaBeastPrizes::List &prizes);
	// Pays by letter for a hunt whose end the player has not seen, with coins that had not fallen; nothing when there is none.
	static void MailInterrupted(Sandbox &server, int64_t coinsToDrop);
	// Pays all hunts since the last call, and returns what that was.
	static Json Claim(Account &account);
};
}
