#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// What plays from a boss's catch to the end of its show, one piece after the other.
class BossMusic {
public:
	// The piece that has announced the boss plays already.
	void TakeOver(const Text &announcement) { current = announcement; }
	void SwitchTo(const Text &next);
	void End();
	bool Plays(const Text &piece) const { return current == piece; }

private:
	Text current;
};
}
