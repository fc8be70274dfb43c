#pragma once

#include "client/core/PerPlayer.h"
#include "engine/scene/Component.h"

namespace Rivu {
struct GameData;
}

namespace NS_SLOTS {
// The server's rules for offers that open without a tap.
struct GiftsConfig {
	bool isOpen = false;
	// Counts today's logins, and only grows.
	int32_t daily_login_times = 0;
	// How many logins a day it takes until the offer opens.
	int32_t popup_daily_login_times = 0;
	// The least time between two offers in a hall, in seconds.
	int32_t judgeCd = 0;
};

// Offers of both games that open without a tap: after the login, or when the coins don't suffice for a room or a spin. A table lists them
// for each moment; the first available one opens.
struct SlotsExposureGiftsModel : Shared {
	static void Apply(const Rivu::GameData &msg);
	// The player has begun to play, so the way back to a hall may bring an offer.
	static void MarkPlayed() { canShowHall = true; }
	static void MarkHallOfferDone() { canShowHall = false; }
	// Whether a hall may open an offer now: true once, then again after a pause.
	static bool TakeHallTurn();
	// `type`: the moment, as the table calls it. False when nothing opened.
	static bool CheckAndShowGift(const Text &type);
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

// Opens such an offer once, in either hall, when the player has returned and is idle.
class SlotsPopGifts : public Component {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnWindow(Args args);

private:
	void StopOffering();

	// In game time.
	double idleStartTime = 0;
	// No further offer in this hall.
	bool popEnd = false;
};
}
