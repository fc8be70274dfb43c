// Lets the fish game and scripts open the last machine, as they can't include the slots hall.
#include "SlotMachinesModel.h"
#include "client/core/AtStart.h"
#include "engine/system/Settings.h"

namespace NS_SLOTS {
namespace {
	// A login resets Slots::GAME_NAME, but not this setting.
	Text LastMachine() { return Settings::GetText(Slots::LAST_NAME_SETTING, Slots::GAME_NAME()); }
}

AT_START
{
	auto isReady = [] {
		Obj<SlotSyncInfo> machine = SlotMachinesModel::Inst().SyncInfo(LastMachine());
		return machine && !machine->needSync();
	};
	auto enter = [] {
		const int gameId = int(Settings::GetInt(Slots::LAST_ID_SETTING, Slots::GAME_ID()));
		SlotMachinesModel::Inst().Enter(LastMachine(), gameId);
	};
	Slots::SetLastMachineAccess(isReady, enter);
}
}
