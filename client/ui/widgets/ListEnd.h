#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// The soft lower, upper or right edge of a list, in the colour of its ground. It goes when the list has come to that end.
class ListEnd : public Component {
public:
	enum Edge { BOTTOM, TOP, RIGHT };
	friend constexpr const char *NamesOf(Edge) { return "bottom top right"; }

	void OnFrame() override;

	Edge edge = BOTTOM;
};
}
