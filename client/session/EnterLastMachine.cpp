// Lets the fish game and scripts open the last machine, as they can't include the slots hall.
#include "client/core/AtStart.h"
#include "client/slots/hall/SlotMachinesModel.h"
#include "client/slots/messages/Slots.h"
#include "engine/system/Settings.h"

namespace Rivu {
using NS_SLOTS::Slots;

AT_START
{
	auto isReady = [] {
		Obj<NS_SLOTS::SlotSyncInfo> machine = NS_SLOTS::SlotMachinesModel::Inst().SyncInfo(Slots::GAME_NAME());
		return machine && !machine->needSync();
	};
	auto enter = [] {
		Text machine = Settings::GetText(Slots::LAST_NAME_SETTING, Slots::GAME_NAME());
		Slots::Enter(machine, int(Settings::GetInt(Slots::LAST_ID_SETTING, Slots::GAME_ID)),
			NS_SLOTS::SlotMachinesModel::Inst().HighestBet(machine));
	};
	Slots::SetLastMachine(isReady, enter);
}
}
