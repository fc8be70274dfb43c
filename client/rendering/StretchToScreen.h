#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Stretches a node that was drawn for one screen size over a larger screen, so that no edge stays free.
class StretchToScreen : public Component {
public:
	void OnLayout() override;

	// The drawn size in screen units. 0 for a direction that is never stretched.
	Vec2 drawnSize{1380, 0};

private:
	// The scale that the template gives the node, which never gets smaller.
	std::optional<Vec3> templateScale;
};
}
