#pragma once

#include "Sandbox.h"

namespace Rivu {
// It keeps a part of whatever the player stakes, until he buys it back.
struct PiggyBank {
	static void Save(Books &books, int64_t stake);
	static int64_t Saved(const Books &books);
	// In coupons: the first one costs half.
	static int Price(const Books &books);
	static bool Buy(Sandbox &server);
};
}
