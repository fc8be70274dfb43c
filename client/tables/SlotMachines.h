#pragma once

#include "Table.h"

namespace Rivu::Config {
// The game's own facts about a slot machine. The server sends the others.
struct SlotMachineLocalCfg : Shared {
	// "RezivivEdod": the machine's folder, and the row's key.
	Text slotFolderName;
	// "rezivivedod": the beginning of its bundles' names.
	Text slotNameLower;
	// 308 and "308": the server numbers machines, and also sends the number as a text.
	int slotMachineId = 0;
	Text slotId;
	// "Lion Gold", as players read it.
	Text slotName;
	int64_t slotBaseBet = 0;
	static constexpr int64_t DEFAULT_PAY_LINES = 100;
	int64_t slotPayLine = DEFAULT_PAY_LINES;

	void Read(const RowReader &in);
};

inline Table localSlotsMachines{"ct_slots_machines", &SlotMachineLocalCfg::slotFolderName};
bool IsLegalSlotId(const Text &slotId);

inline int64_t GetSlotMachinePayLine(const Text &folder)
{
	return localSlotsMachines.Get(folder, &SlotMachineLocalCfg::slotPayLine, SlotMachineLocalCfg::DEFAULT_PAY_LINES);
}

inline int GetSlotMachineId(const Text &folder) { return localSlotsMachines.Get(folder, &SlotMachineLocalCfg::slotMachineId); }
inline Text GetSlotNameLower(const Text &folder) { return localSlotsMachines.Get(folder, &SlotMachineLocalCfg::slotNameLower); }
}
