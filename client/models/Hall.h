#pragma once

#include "client/core/PerPlayer.h"
#include "client/messages/LobbyMessages.h"

namespace Rivu {
struct GameData;

// The server's settings for the lobby as a whole.
struct Hall : Shared {
	// Raises "show_right_node".
	static void SetActivity(const NewActivityUpdate &msg);
	// Raises "evt_caiquan_show" when the feast's window becomes available.
	static void Apply(const GameData &msg);
	static void SetNotice(const Text &url) { notice_url = url; }
	static void SetPearlLook(const Text &name) { pearl_res = name; }
	static bool IsOpen(const Text &activity) { return activities.Has(activity); }

	// The names of the activities that run now.
	static inline PerPlayer<SharedList<Text>, Hall> activities;
	static inline PerPlayer<Text, Hall> notice_url;
	// The older layout of the rooms.
	static inline PerPlayer<bool, Hall> show_troy = false;
	// Whether the feast's window is available.
	static inline PerPlayer<bool, Hall> isShowCaiquan = false;
	// The look of this season's pearls.
	static inline PerPlayer<Text, Hall> pearl_res;
};
}
