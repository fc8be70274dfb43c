#pragma once

#include "LobbyMessages.h"
#include "PerPlayer.h"

namespace Rivu {
// The server's settings for the lobby as a whole.
struct Hall : Shared {
	// Raises "show_right_node".
	static void SetActivity(const NewActivityUpdate &msg);
	static bool IsOpen(const Text &activity) { return activities.IndexOf(activity) >= 0; }

	static inline PerPlayer<List<Text>> activities;
	static inline PerPlayer<Text> notice_url;
	// The older layout of the rooms.
	static inline PerPlayer<bool> show_troy = false;
	static inline PerPlayer<bool> isShowCaiquan = false;
	static inline PerPlayer<bool> hasVipDraw = false;

	// The look of this season's pearls.
	static inline PerPlayer<Text> pearl_res;
};
}
