#pragma once

#include "Touch.h"

namespace NS_SLOTS {
// On the reels: what the player does there counts as a press of the button that the bar shows.
class SlotsMachineEventHandler : public Component, public ClickHook, public DragHooks {
public:
	void OnPointerClick(const Pointer &) override { Tell(usePointerClick); }
	void OnBeginDrag(const Pointer &) override { Tell(useBeginDrag && !usePointerClick && !useEndDrag); }
	void OnEndDrag(const Pointer &) override { Tell(useEndDrag && !usePointerClick); }

	// The first of these that is set counts.
	bool usePointerClick = false, useEndDrag = true, useBeginDrag = false;

private:
	void Tell(bool counts);
};
}
