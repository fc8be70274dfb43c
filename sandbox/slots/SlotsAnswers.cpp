// What a player asks for at a slot machine.
#include "Answer.h"
#include "SlotsServer.h"

namespace Rivu {
ANSWER("game_quick_start") { At<SlotsServer>().SitDown(params.At("gameId").As<int>()); }
ANSWER("table_call_bet_chg") { At<SlotsServer>().ChangeBet(params.At("user_bet").As<int64_t>()); }
ANSWER("table_call_spin") { At<SlotsServer>().PressSpin(params.At("bet").As<int64_t>()); }
ANSWER("table_call_fg_selector_handler") { At<SlotsServer>().Choose(params); }
ANSWER("table_call_leave") { At<SlotsServer>().Leave(); }
}
