#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
enum class Place { OTHER, LOGIN, LOADING, LOBBY, TABLE, SLOTS_LOADING, SLOTS_HALL, MACHINE };

// The player's current place. It follows from the scene on display, from the scene's first moment on.
class Where {
public:
	static Place Current();
	// The place that a scene is, by its name as in Global::currentScene.
	static Place PlaceOf(const Text &scene);

	static bool IsAtLogin() { return Current() == Place::LOGIN; }
	static bool IsInLobby() { return Current() == Place::LOBBY; }
	static bool IsInSlotsHall() { return Current() == Place::SLOTS_HALL; }
	static bool IsInHall() { return IsInLobby() || IsInSlotsHall(); }
	static bool IsAtMachine() { return Current() == Place::MACHINE; }
	static bool IsAtTable();
	// At a table, or waiting there for a seat.
	static bool IsInTableScene() { return Current() == Place::TABLE; }
	static bool IsPlaying() { return IsAtTable() || IsAtMachine(); }
	// Whether the player is between two scenes, and can read nothing.
	static bool IsBetweenScenes();
	// Whether the player is in the slots hall, at a machine or on the way there. All other places belong to the fish game.
	static bool IsInSlotsGame();
};
}
