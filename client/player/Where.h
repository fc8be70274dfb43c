#pragma once

namespace Rivu {
// Where the player is. Scenes say it as they begin, the table by giving him a seat; nobody else keeps it.
// `Me::isInSlotsHall` tells the half of the house to which he belongs, also on his way.
class Where {
public:
	static bool IsInLobby();
	static bool IsInSlotsHall();
	// In one of these two, from its first moment on.
	static bool IsInHall();
	static bool IsAtMachine();
	static bool IsAtTable();
	// Also while he still waits for a seat.
	static bool IsInTableScene();
	// Between two of them, where nobody reads anything.
	static bool IsOnTheWay();
	static bool IsPlaying();
	static bool IsAtLogin();
};
}
