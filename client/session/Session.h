#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// How a player's session ends, and the way back to the login scene.
class Session {
public:
	// Whether the saved login stays. With it, the login scene logs in without a tap.
	enum class SavedLogin { KEPT, DELETED };
	// Ends the connection, the player's table and the login.
	static void End(SavedLogin savedLogin);
	// The one way from anywhere back to the login scene.
	static void ReturnToLogin(SavedLogin savedLogin);
	// The login has failed: its scene shows the message if there is one, and the next attempt needs a tap then.
	static void FailLogin(const Text &message);
	// The message of a failed login, for the login scene; empty when the player comes from elsewhere.
	static Text TakeFailure() { return std::exchange(failure, ""); }
	// The platform has logged the player out.
	static void OnSDKLogout();

private:
	static inline Text failure;
};
}
