#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// The rooms and cannons that come within the player's reach. A room counts more than a cannon.
struct Unlocks {
	enum Wording { SENTENCE, NAME };
	// What the player could unlock with `diamonds` more; empty when there is nothing.
	static Text By(int64_t diamonds, Wording wording = SENTENCE);
	// The best room that is closed for the first cannon and open for the second.
	static Text DescribeNewRoom(int weaponId, int betterCannonId);
};
}
