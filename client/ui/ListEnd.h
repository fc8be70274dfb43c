#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// The soft lower, upper or right edge of a list, in the colour of its ground. It goes when the list has come to that end.
class ListEnd : public Component {
public:
	void OnFrame() override;

	bool isUpper = false, isRight = false;
};
}
