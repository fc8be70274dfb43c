#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// The cause of a reward: the name of the message that has paid it, or the key of a text.
struct RewardCause {
	// The features whose rewards are celebrated in a way of their own.
	enum Feature { OTHER, PURCHASE, SEA_BEAST };
	static Feature FeatureOf(const Text &cause);
	// The cause in the player's words; empty when it has no such name.
	static Text NameOf(const Text &cause);
	// The boss with this name; 0 when the cause is none.
	static int BossOf(const Text &cause);
};
}
