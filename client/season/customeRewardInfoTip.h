#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A tooltip for a reward. The next press outside of it closes it.
class customeRewardInfoTip : public Component {
public:
	void OnFrame() override;

	Ref<Node> bg, bg1, bg2;
	// Whether the tip is closed. Templates set it for tips that open later.
	bool autoHide = false;
};
}
