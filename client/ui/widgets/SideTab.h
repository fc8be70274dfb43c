#pragma once

#include "client/core/Raise.h"
#include "engine/scene/Component.h"

namespace Rivu {
// One of the tabs on a window's left side, copied from one pattern.
class SideTab : public Component {
public:
	struct Content {
		int id = 0;
		Text name;
		bool isSelected = false;
		bool hasRedDot = false;
	};

	void SetData(const Content &newContent);
	void OnClickItem();
	void OnFrame() override;

	// Raised by a press, with the tab's id, and whether this opens it: it may be open already.
	Text event;
	Ref<Label> nameOff, nameOn;
	Ref<Node> off, on, dot;

private:
	Content content;
};
}
