#pragma once

#include "Error.h"

namespace Engine {
// What the game is to the device: an application of some version, that can end and show addresses elsewhere.
class Program {
public:
	// The frame goes on to its end; whoever runs the frames stops then. Settings are saved.
	static void Quit();
	static inline bool hasQuit = false;

	// In the player's browser, or his store. Throws for any other kind of address.
	static void OpenUrl(const Text &url);

	static inline int targetFrameRate = 60;
	// 1 to 3.
	static inline int qualityLevel = 3;
	static inline Text platformName = "android";
	static inline Text version = "5.33";
};
}
