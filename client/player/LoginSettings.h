#pragma once

namespace Rivu {
// The platforms' names for the ways to log in.
struct LoginTypes {
	static constexpr const char *GUEST = "qxGuest";
	static constexpr const char *APPLE = "apple";
	static constexpr const char *FACEBOOK = "facebook";
	// A login with the token of an earlier one.
	static constexpr const char *ACCOUNT = "qxAccount";
};

// The names of the settings that keep a login until the next start.
struct LoginSettings {
	static constexpr const char *TYPE = "last_login_type";
	static constexpr const char *USER_ID = "login_userId";
	static constexpr const char *TOKEN = "login_token";
	// The type that the player has chosen for the next login.
	static constexpr const char *NEXT_TYPE = "switch_login_type";
	// 1 when the player has agreed to the terms.
	static constexpr const char *CONSENT = "userAgreePrivacy";

	// Deletes the login. The chosen type and the consent stay.
	static void Clear();
};
}
