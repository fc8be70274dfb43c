#pragma once

#include "client/core/Owned.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The scene's layers by name, and the margins that a camera notch or a round corner takes at the left and right edge.
// Each scene has one UI on its canvas. A layer that the scene lacks is null.
class UI : public Component {
public:
	static inline Owned<Ref<Node>, UI> canvas, view, popup, popTop, Effect, EffectUpperRoot;
	// At most one of them is above 0, and none above 55.
	static inline Owned<float, UI> leftSpace = 0, rightSpace = 0;

	void OnCreate() override;
	void OnStart() override;
	void OnFrame() override;

private:
	int orientation = 0;
};
}
