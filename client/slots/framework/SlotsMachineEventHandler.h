#pragma once

#include "engine/ui/Touch.h"

namespace NS_SLOTS {
// A gesture on the reels counts as a press of the button that the bar shows.
class SlotsMachineEventHandler : public Component, public ClickHook, public DragHooks {
public:
	void OnPointerClick(const Pointer &) override { PressIfCounted(CLICK); }
	void OnBeginDrag(const Pointer &) override { PressIfCounted(DRAG_BEGIN); }
	void OnEndDrag(const Pointer &) override { PressIfCounted(DRAG_END); }

	// Which gesture counts: the first of these that is on.
	bool usePointerClick = false;
	bool useEndDrag = true;
	bool useBeginDrag = false;

private:
	enum Gesture { CLICK, DRAG_END, DRAG_BEGIN, NO_GESTURE };
	Gesture CountedGesture() const;
	void PressIfCounted(Gesture gesture);
};
}
