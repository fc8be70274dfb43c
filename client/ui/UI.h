#pragma once

#include "Component.h"

namespace Rivu {
// The scene's layers by name, and how much of its left and right edge a camera or a round corner takes.
// Each scene has one on its canvas. A layer that a scene does not have is none.
class UI : public Component {
public:
	static inline Ref<Node> canvas, view, popup, popTop, Effect, EffectUpperRoot;
	// At most one of them is above 0, and none above 55.
	static inline float leftSpace = 0, rightSpace = 0;

	void OnCreate() override;
	void OnStart() override;
	void OnFrame() override;

private:
	int orientation = 0;
};
}
