#pragma once

#include "Books.h"

namespace Rivu {
// It keeps a part of whatever the player stakes, until he buys it back: see answers/MoneyBox.cpp.
struct PiggyBank {
	static constexpr const char *STAKED = "piggySaved";
	static void Save(Books &books, int64_t stake);
};
}
