#pragma once

#include "Sandbox.h"

namespace Rivu {
// The player's level: what he stakes raises it, and each new one brings coins. "slotsLevel" is noted as the game reads it.
struct Levels {
	// True when there is a new one.
	static bool Stake(Sandbox &server, int64_t coins);
	// At a fish table it brings more than coins, unless it is a feast anyway.
	static void Celebrate(Sandbox &server);
};
}
