#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// How wide players' names are, in letters. Chinese and Japanese characters are as wide as two.
struct PlayerName {
	// The longest name that a player can choose, and that lists show whole.
	static constexpr int MAX_WIDTH = 14;
	static int Width(const Text &name);
	// The longest beginning of the name that fits into that width.
	static Text Cut(const Text &name, int maxWidth);
};
}
