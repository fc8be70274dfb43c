#pragma once

#include "engine/core/Error.h"

namespace Engine {
// The device that the game runs on.
class Device {
public:
	// The language's English name: "English", "Chinese".
	static const Text &LanguageName();
	static const Text &Model();
	static const Text &OsText();
	// An id that stays the same in every run on this device.
	static const Text &UniqueId();

	enum Reachability { NONE, CARRIER, LOCAL_NETWORK };
	static Reachability GetReachability();
	static Text LocalIpv4();

	// Computers have no motor.
	static void Vibrate() {}
	static void Copy(const Text &text);
	static Text Paste();
};
}
