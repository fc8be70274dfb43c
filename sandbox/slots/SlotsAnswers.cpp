// What a player asks for at a slot machine.
#include "Answer.h"
#include "SlotsServer.h"

namespace Rivu {
ANSWER("game_quick_start") { At<SlotsServer>().SitDown(params); }
ANSWER("table_call_bet_chg") { At<SlotsServer>().ChangeBet(params); }
ANSWER("table_call_spin") { At<SlotsServer>().PressSpin(params); }
ANSWER("table_call_leave") { At<SlotsServer>().Push("table_call", {{"action", "slots_leave"}}); }

ANSWER("table_call_fg_selector_handler")
{
	if(At<SlotsServer>().HasOpenWheel())
		At<SlotsServer>().Push("table_call", At<SlotsServer>().TurnWheel());
}
}
