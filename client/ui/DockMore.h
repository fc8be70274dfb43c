#pragma once

#include "Component.h"

namespace Rivu {
// The last place of a column that is too short for its docks: a button that opens a drawer with those that found none.
class DockMore : public Component {
public:
	void OnFrame() override;
	void OnBtn() { SetOpen(!isOpen); }
	void OnBtnAside() { SetOpen(false); }

	// The drawer's places; there are always enough.
	Ref<Node> Place(int index);
	void SetCount(int count);

	Ref<Node> drawer, ground, aside, dot;

private:
	void SetOpen(bool on);

	bool isOpen = false;
};
}
