#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A hint above the player's own seat: what wings or a skill do.
struct WingTip : Shared {
	enum Types { speedUp, proLong, autoLock, furyUp };

	// Announces a wing's effect, unless a more important notice is shown.
	static void Show(Types type);
	// Creates a hint for a show, which places it.
	static Ref<Node> Create(const Text &textKey);
};
}
