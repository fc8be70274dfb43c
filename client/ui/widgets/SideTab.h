#pragma once

#include "client/core/Raise.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The event that a tab raises when it is pressed.
struct TabPressed {
	// The tab's id.
	int32_t id = 0;
	// Whether this press opens the tab; false when it was open.
	bool isOpening = false;
};

// One of the tabs on a window's left side, copied from one pattern.
class SideTab : public Component {
public:
	struct Content {
		int32_t id = 0;
		Text name;
		bool isSelected = false;
		bool hasRedDot = false;
	};

	void SetData(const Content &newContent);
	void OnClickItem();
	void OnFrame() override;

	// The name of its TabPressed.
	Text event;
	Ref<Label> nameOff, nameOn;
	Ref<Node> off, on, dot;

private:
	Content content;
};
}
