#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// The rewards of the pearls: the gift for a full shell, and the free pack for players without coins.
struct PearlGift {
	static void Claim();
	static void ClaimFree(const Text &productId);
};
}
