/*
 * Measures one stay at a machine and reports it on entry and exit. Begin clears the counters and
 * notes the clock and the coins, CountPaidSpin adds up the bets, and End reports the differences.
 */
#include "MachineVisit.h"

#include "client/platform/BI.h"
#include "client/player/Me.h"
#include "client/slots/messages/Slots.h"
#include "client/tables/SlotMachines.h"
#include "engine/scene/Time.h"

namespace NS_SLOTS {
void MachineVisit::Begin()
{
	*this = {};
	beginTime = Time::RealTime();
	coinsBefore = Me::gold();
	// Set before the entry reports and cleared only after the exit reports, so all four are sent
	// while it holds.
	Slots::SetAnalyticsId(Config::GetSlotMachineId(Slots::GAME_NAME()));
	BI::Report(ENTER_SLOTS_GAME, {{"slots_game_id", Slots::GAME_ID()}});
	BI::Report(SLOTS_GAME_ENTER, {{"machine_id", Slots::MachineId()}});
}

void MachineVisit::CountPaidSpin(int64_t bet)
{
	++paidSpins;
	consumeCoinCount += bet;
}

void MachineVisit::End()
{
	BI::Report(LEAVE_SLOTS_GAME, {{"slots_game_id", Slots::GAME_ID()}});
	// Coins won are the change in gold plus the bets: going from 1000 to 900 after betting 300
	// gives 200.
	BI::Report(SLOTS_GAME_LEAVE,
		{
			{"machine_id", Slots::MachineId()},
			{"slots_game_id", Slots::GAME_ID()},
			{"online_duration", Time::RealTime() - beginTime},
			{"spin_times", paidSpins},
			{"coin_use", consumeCoinCount},
			{"coin_get", Me::gold() - coinsBefore + consumeCoinCount},
			{"after", Me::gold()},
		});
	Slots::SetAnalyticsId(0);
}
}
