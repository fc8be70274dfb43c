#pragma once

#include "engine/core/Error.h"

namespace Engine {
// The running application: its version, its end, and the addresses that it opens elsewhere.
class Program {
public:
	// Ends the game after the current frame. Saves the settings.
	static void Quit();
	// Opens the player's browser or app store. Throws for any other kind of address.
	static void OpenUrl(const Text &url);

	// The loop around the frames ends when it is set.
	static inline bool hasQuit = false;
	static inline int targetFrameRate = 60;
	static inline const Text platformName = "android";
	static inline const Text version = "5.33";
};
}
