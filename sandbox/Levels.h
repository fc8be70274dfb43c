#pragma once

#include "Sandbox.h"

namespace Rivu {
// The player's level: what he stakes raises it, and each new one brings coins. "slotsLevel" is noted as the game reads it.
struct Levels {
	static void Stake(Sandbox &server, int64_t coins);
};
}
