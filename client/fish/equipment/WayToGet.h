#pragma once

#include "client/core/PerPlayer.h"

namespace Rivu {
// Tells where to get a skin or wings, and opens that window if there is one. The tables only name the text, which also selects
// the window.
void ShowWayToGet(const Text &textKey, int itemId);

// The item for whose sake the player opens the sign-in window: the window shows the day that brings it.
class WantedItem {
public:
	static void Set(int itemId) { id = itemId; }
	// None if the player looks for nothing. The next window does not hear of the item again.
	static std::optional<int> Take() { return std::exchange<std::optional<int>>(id, std::nullopt); }

private:
	static inline PerPlayer<std::optional<int>> id;
};
}
