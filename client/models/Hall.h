#pragma once

#include "LobbyMessages.h"
#include "OnePlayer.h"

namespace Rivu {
// What the server says of the lobby as a whole.
struct Hall : Shared {
	// Raises "show_right_node".
	static void SetActivity(const NewActivityUpdate &msg);

	static inline OnePlayer<Text> notice_url;
	// The older layout of the rooms.
	static inline OnePlayer<bool> show_troy = false;
	static inline OnePlayer<bool> isShowCaiquan = false;
	static inline OnePlayer<List<Text>> activities;
	static bool IsOpen(const Text &activity) { return activities.IndexOf(activity) >= 0; }
	// The look of this season's pearls.
	static inline OnePlayer<Text> pearl_res;
};
}
