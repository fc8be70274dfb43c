#pragma once

#include "NewsTicker.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The news ticker at the top of a scene. Server announcements take priority.
class LedView : public Component {
public:
	void OnEventLed(const TickerLine &news);

private:
	static Ref<Node> Show(Ref<Node> parent, const Text &text);
};
}
