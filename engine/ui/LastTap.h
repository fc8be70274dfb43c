#pragma once

#include "engine/scene/Node.h"

namespace Engine {
// The player's last tap. A button that costs something takes no tap that may have been meant for what was there before.
class LastTap {
public:
	// `clicked` is none when the tap clicked nothing.
	static void Note(Vec2 pos, Ref<Node> clicked);
	// None when it clicked nothing, or when the node does something else by now.
	static Ref<Node> Clicked();
	// Whether it has just ended on the node, in this step. Locked buttons are tapped, too.
	static bool WasOn(Ref<Node> node);

	// Whether the node costs something, and a tap there now comes too soon after the last one.
	static bool IsTooRecentFor(Ref<Node> costly, Vec2 pixel);
	// The tapped node now does something else: a further tap counts as one on a new node.
	static void OnMeaningChanged();
	// The tapped node now has another price: it takes further taps as soon as the player has had time to read it.
	static void OnPriceChanged();
};
}
