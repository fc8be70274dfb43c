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
	// Whether the player is in the lobby or the slots hall, from the scene's first moment on.
	static bool IsInHall();
	static bool IsAtMachine();
	static bool IsAtTable();
	// Whether the player is at a table, or waits there for a seat.
	static bool IsInTableScene();
	// Whether the player is between two scenes, and can read nothing.
	static bool IsBetweenScenes();
	static bool IsPlaying();
	static bool IsAtLogin();
	// Whether the player plays in that scene, a table's or a machine's. The name is that of SetScene.
	static bool IsPlayScene(const Text &scene);
};
}
