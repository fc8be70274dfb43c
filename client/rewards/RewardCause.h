#pragma once

#include "Texts.h"

namespace Rivu {
// The cause of a reward: the name of the message that has paid it, or the key of a text.
struct RewardCause {
	// The cause in the player's words; empty when it has no such name.
	static Text NameOf(const Text &cause);
	static bool IsPurchase(const Text &cause);
};
}
