#pragma once

#include "Component.h"

namespace Rivu {
// One of the entries on a window's left side, which it copies from one pattern.
class SideTab : public Component {
public:
	void SetData(int32_t id, const Text &name, bool isSelected, bool isDue);
	void OnClickItem();

	// Raised when it is pressed, with its id and whether it is the chosen one now.
	Text event;
	Ref<Label> nameOff, nameOn;
	Ref<Node> off, on, dot;
	int32_t id = 0;
	bool isSelected = false;
};
}
