#pragma once

#include "Texts.h"

namespace NS_SLOTS {
using namespace Engine;

// When the server lets offers come by themselves.
struct GiftsConfig {
	bool isOpen = false;
	// Of today; it only grows.
	int32_t daily_login_times = 0, judgeCd = 0, popup_daily_login_times = 0;
	// The one at the login has been seen to in this run.
	bool showEnd = false;
	bool showLogin() const { return !showEnd && daily_login_times <= popup_daily_login_times; }
};

// Offers that open at a good moment: after the login, when there are too few coins for a room or for a spin. A table tells
// which ones, in their order; the first that this player can take is shown.
struct SlotsExposureGiftsModel : Shared {
	static void CheckAndShowGift(const Text &type);

	static inline GiftsConfig giftsConfig;
	static bool IsOpen() { return giftsConfig.isOpen; }
};
}
