#pragma once

#include "Component.h"

namespace Rivu {
// One of the tabs on a window's left side, copied from one pattern.
class SideTab : public Component {
public:
	void SetData(int32_t newId, const Text &name, bool selected, bool isDue);
	void OnClickItem();
	void OnFrame() override;

	// The event raised by a press, with the tab's id and whether the tab is selected now.
	Text event;
	Ref<Label> nameOff, nameOn;
	Ref<Node> off, on, dot;
	int32_t id = 0;
	bool isSelected = false;
};
}
