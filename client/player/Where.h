#pragma once

#include "Texts.h"

namespace Rivu {
// The player's current place. Scenes set it as they begin, the table when the player gets a seat.
// `Me::isInSlotsHall` tells which of the two lobbies the player belongs to, also between scenes.
class Where {
public:
	// Each scene calls this as it begins.
	static void SetScene(const Text &scene);
	static bool IsInLobby();
	static bool IsInSlotsHall();
	// In the lobby or the slots hall, from the scene's first moment on.
	static bool IsInHall();
	static bool IsAtMachine();
	static bool IsAtTable();
	// Also while the player waits for a seat.
	static bool IsInTableScene();
	// Between two scenes, where the player can read nothing.
	static bool IsOnTheWay();
	static bool IsPlaying();
	static bool IsAtLogin();
};
}
