#pragma once

#include "Texts.h"

namespace Rivu {
// What the pearls pay: the gift of a shell that is full, and the free pack of who has run out of coins.
struct PearlGift {
	static void Claim();
	static void ClaimFree(const Text &productId);
};
}
