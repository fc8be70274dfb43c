/*
 * Keeps the machines that the server offers, and a download record for each folder that has been
 * online. A new list replaces the old one as a whole, while the records stay, so a running
 * download is not lost. The highest bet is worked out from the machine and the player's level,
 * both on entering and when the level rises at a machine.
 */
#include "SlotMachinesModel.h"

#include "client/core/Listen.h"
#include "client/models/SlotsLevelModel.h"
#include "client/player/Where.h"
#include "client/slots/framework/SceneSlotsLoading.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/tables/SlotMachines.h"
#include "engine/core/Log.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace NS_SLOTS {
bool SlotMachine::LooksLike(const SlotMachine &other) const
{
	return slot_folder_name == other.slot_folder_name && slot_state == other.slot_state && opens_in == other.opens_in &&
		slot_tag == other.slot_tag;
}

void SlotMachinesModel::ParseSlotMacinesInfo(const Json &result)
{
	vector<SlotMachine> offered;
	for(const Json &row : GetRequired<Json>(result, "info").Items()) {
		RunGuarded("machine", [&] {
			SlotMachine machine;
			machine.Read(row);
			// The return leaves the lambda, not the loop, so an illegal id costs this one machine
			// and the rest are still read.
			if(!Rivu::Config::IsLegalSlotId(machine.slot_id))
				return Log::Error("Illegal game id is " + machine.slot_id);
			if(machine.IsOnline())
				CheckSlotSync(machine.slot_folder_name);
			offered.push_back(std::move(machine));
		});
	}
	// The list is replaced after all rows are read and before the event, because the listeners
	// read it from here.
	slot_machines = std::move(offered);
	Rivu::EventCenter::Post("login_finish");
}

void SlotMachinesModel::CheckSlotSync(const Text &folder)
{
	// A known folder keeps its record, since buttons may hold it and a download may be running in
	// it.
	if(!slot_sync_infos.Has(folder))
		slot_sync_infos.Set(folder, New<SlotSyncInfo>(folder));
}

void SlotMachinesModel::Clear()
{
	slot_machines.clear();
	slot_sync_infos = {};
}

optional<int64_t> SlotMachinesModel::HighestBet(const Text &folder) const
{
	auto machine = ranges::find(slot_machines(), folder, &SlotMachine::slot_folder_name);
	// A base bet or multiple of 0 counts as not told, and yields no limit instead of a limit of 0.
	if(machine == slot_machines().end() || !machine->base_bet || !SlotsLevelModel::Inst().standing().max_bet_multiple)
		return nullopt;
	// Widened before multiplying: 50000 times 100000 is 5000000000, more than a 32-bit int holds.
	return int64_t(SlotsLevelModel::Inst().standing().max_bet_multiple) * machine->base_bet;
}

void SlotMachinesModel::Enter(const Text &folder, int gameId) const { SceneSlotsLoading::EnterMachine(folder, gameId, HighestBet(folder)); }

// A new level may allow higher bets at the machine that is being played.
LISTEN("evt_slots_level_up")
{
	const optional<int64_t> highestBet = SlotMachinesModel::Inst().HighestBet(Slots::GAME_NAME());
	if(!highestBet || !Where::IsAtMachine())
		return;
	SlotsModel::Inst().LimitBets(highestBet);
}

REFLECT(SlotMachinesModel, Shared) { STATICS(Count); }
}
