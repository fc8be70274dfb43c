/*
 * Lets one kind of gesture on the reels through as "evt_slots_machines_click" and drops the
 * others.
 */
#include "SlotsMachineEventHandler.h"

#include "client/core/EventCenter.h"

namespace NS_SLOTS {
SlotsMachineEventHandler::Gesture SlotsMachineEventHandler::CountedGesture() const
{
	if(usePointerClick)
		return CLICK;
	if(useEndDrag)
		return DRAG_END;
	// With all three switched off the result is NO_GESTURE, which no hook passes in, so nothing is
	// triggered.
	return useBeginDrag ? DRAG_BEGIN : NO_GESTURE;
}

void SlotsMachineEventHandler::PressIfCounted(Gesture gesture)
{
	if(gesture == CountedGesture())
		Rivu::EventCenter::Trigger("evt_slots_machines_click");
}

REFLECT(SlotsMachineEventHandler, Component) { FIELDS(usePointerClick, useEndDrag, useBeginDrag); }
}
