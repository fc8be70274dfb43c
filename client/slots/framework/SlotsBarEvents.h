#pragma once

#include "client/core/EventCenter.h"
#include "client/core/Raise.h"

// The events by which the games of a machine control the bar below it.
namespace NS_SLOTS {
// The seconds between automatic spins, and between those of a feature.
struct SpinPauses {
	static constexpr const char *EVENT = "evt_modify_machine_pause_time";
	// A short pause is enough where there is nothing to read.
	static constexpr float USUAL = 1, SHORT = 0.2f;
	float automatic = USUAL, inFeature = USUAL;
};

// Whether the bar shows a win of 0 or the news, and whether it does so at once.
struct ZeroWinShown {
	static constexpr const char *EVENT = "evt_modify_show_zero";
	bool isShown = false, refreshes = false;
};

// Adds coins to the win, and counts them up within some seconds.
struct WinAdded {
	static constexpr const char *EVENT = "evt_customize_win_effect";
	int64_t coins = 0;
	float seconds = 0;
};

// The free spins that are left, and all of them.
struct FreeSpinCount {
	static constexpr const char *EVENT = "EVT_UPDATE_FREE_COUNT";
	int left = 0, total = 0;
};

// Lets the bar offer STOP while "evt_stop_spin" can end what is shown.
inline void OfferStop(bool on) { Rivu::EventCenter::Trigger("evt_can_stop", {on}); }
}
