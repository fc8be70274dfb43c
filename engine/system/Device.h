#pragma once

#include "Error.h"

namespace Engine {
// What the game runs on. The facts can be written over, which is how tests pretend to be another device.
class Device {
public:
	// In English: "English", "Chinese".
	static Text &LanguageName();
	static Text &Model();
	static Text &OsText();
	// The same in every run on this device.
	static Text &UniqueId();

	enum Reachability { NONE, CARRIER, LOCAL_NETWORK };
	static Reachability GetReachability();
	static Text LocalIpv4();
	static inline std::optional<Reachability> pretended;

	// Nothing to feel where there is no motor.
	static void Vibrate() {}
	static void Copy(const Text &text);
	static Text Paste();
};
}
