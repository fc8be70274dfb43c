#pragma once

#include "engine/core/Texts.h"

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

	// Tells the kind of a scene by its name in SetScene.
	static bool IsLobbyScene(const Text &scene);
	static bool IsSlotsHallScene(const Text &scene);
	static bool IsTableScene(const Text &scene);
	static bool IsMachineScene(const Text &scene);
	static bool IsLoginScene(const Text &scene);
	// Whether the player plays there, at a table or a machine.
	static bool IsPlayScene(const Text &scene);
};
}
