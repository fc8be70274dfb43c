#include "SlotsMachineEventHandler.h"

#include "EventCenter.h"

namespace NS_SLOTS {
void SlotsMachineEventHandler::TriggerClick(bool counts)
{
	if(counts)
		Rivu::EventCenter::Trigger("evt_slots_machines_click");
}

REFLECT(SlotsMachineEventHandler, Component) { FIELDS(usePointerClick, useEndDrag, useBeginDrag); }
}
