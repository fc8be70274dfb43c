#pragma once

#include "App.h"
#include "Global.h"
#include "TableSeat.h"

namespace Rivu {
// Where the player is. Scenes say it as they begin, the table by giving him a seat; nobody else keeps it.
// `Me::isInSlotsHall` tells the half of the house to which he belongs, also on his way.
class Where {
public:
	static bool IsInLobby() { return Global::currentScene == "lobby"; }
	static bool IsInSlotsHall() { return Global::currentScene == "slots_hall"; }
	// In one of these two, from its first moment on.
	static bool IsInHall() { return ActiveScene() == "lobby" || ActiveScene() == "slotsHall"; }
	static bool IsAtMachine() { return Global::currentScene == "slots_game"; }
	static bool IsAtTable() { return TableSeat::playing; }
	// Also while he still waits for a seat.
	static bool IsInTableScene() { return ActiveScene() == "game"; }
	// Between two of them, where nobody reads anything.
	static bool IsOnTheWay() { return ActiveScene() == "loading" || ActiveScene() == "slotsLoading"; }
	static bool IsPlaying() { return IsAtTable() || IsAtMachine(); }
};
}
