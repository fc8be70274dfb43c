/*
 * Reads the rows of the slot machines and checks whether an id is among them.
 */
#include "SlotMachines.h"

namespace Rivu::Config {
void SlotMachineLocalCfg::Read(const RowReader &in)
{
	in.ReadKey(slotFolderName);
	in.Read("slot_name_lower", slotNameLower);
	in.Read("slot_machine_id", slotMachineId);
	in.Read("slot_id", slotId);
	in.Read("slot_name", slotName);
	in.Read("slot_base_bet", slotBaseBet);
	in.Read("slot_payline", slotPayLine);
}

bool IsLegalSlotId(const Text &slotId)
{
	// The table's key is the folder, so an id takes a search through the rows.
	return bool(localSlotsMachines.FindIf([&](const SlotMachineLocalCfg &machine) { return machine.slotId == slotId; }));
}
}
