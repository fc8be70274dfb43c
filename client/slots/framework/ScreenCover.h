#pragma once

#include "client/core/PerPlayer.h"
#include "engine/scene/Node.h"

namespace NS_SLOTS {
// A window that covers the whole screen while the games change behind it. What comes next waits until it has closed.
class ScreenCover {
public:
	static void Begin(Ref<Node> window);
	// Shows what has waited for this window. Any other window covers nothing.
	static void End(Ref<Node> window);
	// Forgets what waits: the machine starts over.
	static void Forget();
	// Runs `show` at once, or when the window that covers the screen has closed.
	static void ShowAfter(std::function<void()> show);

private:
	struct Cover {
		Ref<Node> window;
		std::function<void()> waiting;
	};
	static inline PerPlayer<Cover> cover;
};
}
