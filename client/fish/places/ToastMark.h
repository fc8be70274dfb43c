#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Where short messages stand at the table. While a land covers the sea, that is the lower edge, below its hero and the plate with the sum.
class ToastMark : public Component {
public:
	void OnStart() override { home = node->localPos.y; }
	void OnFrame() override;

private:
	// The distance from the upper edge.
	float home = 0;
};
}
