// What scripts may open in the halls, which they cannot see.
#include "LuaUtils.h"
#include "Settings.h"
#include "SlotMachinesModel.h"
#include "Slots.h"

namespace Rivu {
using NS_SLOTS::Slots;

// The constant exists only for its initializer, which runs at program start and hands both
// functions to LuaUtils.
[[maybe_unused]] static const bool areOpen = [] {
	LuaUtils::isSlotReady = [] {
		Obj<NS_SLOTS::SlotSyncInfo> machine = NS_SLOTS::SlotMachinesModel::Inst().SyncInfo(Slots::GAME_NAME);
		// A machine without sync information counts as not ready, just like one that still needs a
		// sync.
		return machine && !machine->needSync;
	};
	LuaUtils::toSlotGame = [] {
		Text machine = Settings::GetText("kLastSlotGameName", Slots::GAME_NAME);
		Slots::Enter(machine, int(Settings::GetInt("kLastSlotGameId", Slots::GAME_ID)), NS_SLOTS::SlotMachinesModel::Inst().HighestBet(machine));
	};
	return true;
}();
}
