/*
 * Keeps the counters, the saved state and the answers of a hold game, while the derived machine
 * decides what lands. The machine fills `hold.board`, calls BeginHoldGame, and closes each spin
 * with EndHoldSpin, which pays and reports.
 */
#include "HoldGameLogic.h"

using namespace std;

namespace Rivu {
Json HoldGameLogic::StateAnswer() const
{
	Json info = MachineLogic::StateAnswer();
	if(hold.spinsLeft)
		info.Set("bonus_game_info", FullHoldGameInfo());
	return info;
}

void HoldGameLogic::Serialize(Archive &archive)
{
	MachineLogic::Serialize(archive);
	archive("board", hold.board);
	archive("newPositions", hold.newPositions);
	archive("heldLeft", hold.spinsLeft);
	archive("heldTotal", hold.spinsTotal);
	archive("isHeldFromFree", hold.from);
}

void HoldGameLogic::BeginHoldGame(int spins, GameKind from)
{
	++totals.features;
	hold.newPositions.clear();
	hold.spinsLeft = hold.spinsTotal = spins;
	hold.from = from;
	hold.tourSpins = TourSpins(tour.RuleFor("HoldGame"));
}

Json HoldGameLogic::HoldGameInfo() const
{
	// A hold game that interrupts free games reports their total in place of its own: 3 held spins
	// within 10 free games give 10 here, but 3 after a normal spin.
	return {
		{"count", hold.spinsLeft},
		{"fg_count_total", hold.from == FREE ? freeGames.total : hold.spinsTotal},
		{"prev_game_type", hold.from},
		{"user_bet", lastBet},
		{"diff_symbol_list", Json(hold.newPositions)},
	};
}

Json HoldGameLogic::FullHoldGameInfo() const
{
	Json info = HoldGameInfo();
	info.Set("init_symbols", Json(hold.board));
	return info;
}

Json HoldGameLogic::EndHoldSpin(int64_t win)
{
	lastBoard = hold.board;
	Json result = PayFeature(hold.board, win, hold.from);
	result.Set("bonus_game_info", HoldGameInfo());
	return result;
}
}
