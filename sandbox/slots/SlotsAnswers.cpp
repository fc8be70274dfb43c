// What a player asks for at a slot machine.
#include "Answer.h"
#include "Files.h"
#include "SlotsServer.h"
#include "Timetable.h"
#include "Today.h"

namespace Rivu {
ANSWER("game_quick_start") { At<SlotsServer>().SitDown(params.At("gameId").As<int>()); }
ANSWER("table_call_bet_chg") { At<SlotsServer>().ChangeBet(params.At("user_bet").As<int64_t>()); }
ANSWER("table_call_spin")
{
	Today::Count(books, Now(), Today::SPINS);
	int column = -1, row = -1;
	ReadMember(params, false, "reel_index", column);
	ReadMember(params, false, "symbol_index", row);
	At<SlotsServer>().PressSpin(params.At("bet").As<int64_t>(), column, row);
}
ANSWER("table_call_fg_selector_handler") { At<SlotsServer>().Choose(params); }
ANSWER("table_call_leave") { At<SlotsServer>().Leave(); }

// hall.json has all machines, in the order in which they stand. Those without odds are still to come, and some that a new player meets later.
ANSWER("hall_get_slot_game_list")
{
	Json info = Json::Parse(Files::ReadBytes(Dealer::MACHINES + "../hall.json"));
	for(int i = 0; i < info.Size(); ++i) {
		Json machine = info.At(i);
		machine.Set("slot_index", i);
		Text odds = Dealer::MACHINES + machine.At("slot_folder_name").ToText() + ".json";
		bool isOpen = Files::Exists(odds) && Timetable::IsOpen(books, Now(), "slot_" + machine.At("slot_id").ToText());
		machine.Set("slot_state", int(!isOpen));
		if(!isOpen)
			continue;
		// With the highest bet.
		const Json machineOdds = Json::Parse(Files::ReadBytes(odds)), jackpots = machineOdds.At("jackpots"), bets = machineOdds.At("bets");
		for(const char *name : {"grand", "major"})
			if(jackpots && jackpots.Has(name))
				machine.Set(name, jackpots.At(name).As<int64_t>() * bets.At(bets.Size() - 1).As<int64_t>());
	}
	Reply({{"info", info}});
}
}
