#pragma once

#include "Texts.h"

namespace Rivu {
// What has brought a reward: the name of the message that has paid it, or the key of a text.
struct RewardCause {
	// What the player knows it by; empty when it has no such name.
	static Text NameOf(const Text &cause);
	static bool IsPurchase(const Text &cause);
};
}
