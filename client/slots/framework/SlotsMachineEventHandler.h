#pragma once

#include "Touch.h"

namespace NS_SLOTS {
// A gesture on the reels counts as a press of the button that the bar shows.
class SlotsMachineEventHandler : public Component, public ClickHook, public DragHooks {
public:
	void OnPointerClick(const Pointer &) override { TriggerClick(usePointerClick); }
	void OnBeginDrag(const Pointer &) override { TriggerClick(useBeginDrag && !usePointerClick && !useEndDrag); }
	void OnEndDrag(const Pointer &) override { TriggerClick(useEndDrag && !usePointerClick); }

	// Which gesture counts. Of several the first one does.
	bool usePointerClick = false;
	bool useEndDrag = true;
	bool useBeginDrag = false;

private:
	void TriggerClick(bool counts);
};
}
