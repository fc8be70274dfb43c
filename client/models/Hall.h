#pragma once

#include "LobbyMessages.h"

namespace Rivu {
// What the server says of the lobby as a whole.
struct Hall : Shared {
	// Raises "show_right_node".
	static void SetActivity(const NewActivityUpdate &msg);

	static inline Text notice_url;
	// The older layout of the rooms.
	static inline bool show_troy = false;
	static inline bool isShowCaiquan = false;
	static inline List<Text> activities;
	static bool IsOpen(const Text &activity) { return activities.IndexOf(activity) >= 0; }
	// The look of this season's pearls.
	static inline Text pearl_res;
};
}
