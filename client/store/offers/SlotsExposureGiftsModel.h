#pragma once

#include "client/core/PerPlayer.h"

namespace Rivu {
struct GameData;
}

namespace NS_SLOTS {
// The server's rules for offers that open without a tap.
struct GiftsConfig {
	bool isOpen = false;
	// Counts today's logins, and only grows.
	int daily_login_times = 0;
	// How many logins a day it takes until the offer opens.
	int popup_daily_login_times = 0;
	// The least time between two offers in a hall, in seconds.
	int judgeCd = 0;
};

// When offers may open without a tap: SlotsPopGifts opens them.
struct SlotsExposureGiftsModel : Shared {
	static void Apply(const Rivu::GameData &msg);
	// The player has begun to play, so the way back to a hall may bring an offer.
	static void MarkPlayed() { canShowHall = true; }
	static void MarkHallOfferDone() { canShowHall = false; }
	// Whether a hall may open an offer now: true once, then again after a pause.
	static bool TakeHallTurn();
	// Whether an offer may open after the login: true once.
	static bool TakeLoginTurn();
	static bool IsOpen() { return giftsConfig.isOpen; }
	// Whether the offer after the login may come, and those in the halls.
	static bool showLogin() { return !showEnd && giftsConfig.daily_login_times <= giftsConfig.popup_daily_login_times; }
	static bool show5Pop() { return showEnd || giftsConfig.daily_login_times >= giftsConfig.popup_daily_login_times; }

	// Whether the player returns to a hall from a table or a machine.
	static inline Rivu::PerPlayer<bool, SlotsExposureGiftsModel> canShowHall = false;

private:
	static inline Rivu::PerPlayer<GiftsConfig> giftsConfig;
	// The offer after the login is done for this run.
	static inline Rivu::PerPlayer<bool> showEnd = false;
	// When a hall may show the next offer, in real time.
	static inline Rivu::PerPlayer<double> nextOfferTime = 0;
};
}
