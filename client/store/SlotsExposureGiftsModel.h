#pragma once

#include "Component.h"
#include "PerPlayer.h"

namespace NS_SLOTS {
using namespace Engine;

// When the server lets offers come by themselves.
struct GiftsConfig {
	bool isOpen = false;
	// Of today; it only grows.
	int32_t daily_login_times = 0, judgeCd = 0, popup_daily_login_times = 0;
	// After one that a player has come back to he is left alone for judgeCd seconds.
	double restsUntil = 0;
	// The one at the login has been seen to in this run.
	bool showEnd = false;
	bool showLogin() const { return !showEnd && daily_login_times <= popup_daily_login_times; }
	bool show5Pop() const { return showEnd || daily_login_times >= popup_daily_login_times; }
};

// Offers of both games that open by themselves: after the login, or when there are too few coins for a room or a spin. A table
// tells which ones, in their order; the first that this player can take is shown.
struct SlotsExposureGiftsModel : Shared {
	static bool CheckAndShowGift(const Text &type);

	static inline Rivu::PerPlayer<GiftsConfig> giftsConfig;
	static bool IsOpen() { return giftsConfig.isOpen; }
	// He comes back to a hall from a table or a machine.
	static inline Rivu::PerPlayer<bool> canShowHall = false;
};

// Opens such an offer, once, in either hall when the player is back and does nothing for a while.
class SlotsPopGifts : public Component {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnWindow(Args args);

private:
	void End();

	double startTime = 0;
	bool popEnd = false, show5Pop = false;
};
}
