#pragma once

#include "Error.h"

namespace Engine {
// The device that the game runs on. Tests write over these values to pretend to be another device.
class Device {
public:
	// The language's English name: "English", "Chinese".
	static Text &LanguageName();
	static Text &Model();
	static Text &OsText();
	// An id that stays the same in every run on this device.
	static Text &UniqueId();

	enum Reachability { NONE, CARRIER, LOCAL_NETWORK };
	static Reachability GetReachability();
	static Text LocalIpv4();
	static inline std::optional<Reachability> pretendedReachability;

	// Computers have no motor.
	static void Vibrate() {}
	static void Copy(const Text &text);
	static Text Paste();
};
}
