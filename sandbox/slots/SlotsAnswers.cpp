// Requests of a player at a slot machine.
#include "SlotsServer.h"
#include "sandbox/Answer.h"

using namespace std;

namespace Rivu {
ANSWER("game_quick_start") { Feature<SlotsServer>().SitDown(params.At("gameId").As<int>()); }
ANSWER("table_call_bet_chg") { Feature<SlotsServer>().ChangeBet(params.At("user_bet").As<int64_t>()); }

ANSWER("table_call_spin")
{
	optional<FortuneBoard::Cell> chosenCell;
	// The presence of reel_index alone decides whether a cell was chosen; symbol_index, its row,
	// is expected beside it.
	if(params.Has("reel_index"))
		chosenCell = FortuneBoard::Cell{.column = params.At("reel_index").As<int>(), .row = params.At("symbol_index").As<int>()};
	Feature<SlotsServer>().PressSpin(params.At("bet").As<int64_t>(), chosenCell);
}

// Passes the members on unread, unlike a spin or a bet, whose values are taken out here.
ANSWER("table_call_fg_selector_handler") { Feature<SlotsServer>().Choose(params); }
ANSWER("table_call_leave") { Feature<SlotsServer>().Leave(); }
}
