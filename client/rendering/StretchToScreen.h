#pragma once

#include "Component.h"

namespace Rivu {
// What was drawn for a screen of that size is stretched over a larger one, so that none of its edges stays free.
class StretchToScreen : public Component {
public:
	void OnLayout() override;

	// In the units of the screen. 0 is large enough for all.
	Vec2 drawn{1380, 0};

private:
	std::optional<Vec3> own;
};
}
