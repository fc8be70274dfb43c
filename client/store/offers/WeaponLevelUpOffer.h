#pragma once

namespace Rivu {
// Opens the window with the offer of a better cannon, which WeaponLevelUpGiftData has.
struct WeaponLevelUpOffer {
	// Does nothing without an offer.
	static void Show();
	// Opens a new offer without a tap. An offer that the player has seen does not return.
	static void ShowIfNew();
	// Whether the player can afford the offer and has not seen it.
	static bool IsNew();
	// For a tap: requests the next offer when the current one has expired. If there is none, the player is asked to visit the store.
	static void ShowOrRequest();
};
}
