#pragma once

#include "client/core/PerPlayer.h"
#include "client/messages/WeaponOfferMessages.h"

namespace Rivu {
// The offer of a better cannon for coupons, and what is still to be shown after its purchase, in whichever scene.
struct WeaponLevelUpGiftData : Shared {
	// Raises "weapon_upgrade_gift_update". The answer to RequestOffer opens the offer, or else asks for a visit to the store.
	static void OnOffers(const WeaponLevelUpInfo &msg);
	// Only the first entry of the list is offered; null when the list is empty or the offer has expired.
	static const WeaponLevelUpInfo::Info *CurrentOffer();
	// Opens the offer's window, if there is an offer.
	static void ShowOffer();
	// Opens a new offer without a tap. An offer that the player has seen does not return.
	static void OpenNewOffer();
	// Whether the player can afford the offer and has not seen it.
	static bool HasNewOffer();
	// For a tap: requests the next offer when the current one has expired.
	static void RequestOffer();
	// The number of a bought gift whose content is still to be shown, once for each.
	static std::optional<int> TakeUnlockedGift();
	// Whether the content of that gift, 1 to 4, is still to be shown: true only once.
	static bool TakeUnlockedGift(int gift) { return std::exchange(isWeaponUpGift[gift], false); }
	// Whether that gift was bought, and its content is still to be shown.
	static bool IsUnlocked(int gift) { return isWeaponUpGift[gift]; }

	// One of the four gifts was bought.
	static void MarkBought(int gift) { isWeaponUpGift[gift] = true; }

	// The player goes on to the next room, which offers the gift.
	static void OfferInNextRoom() { isGoNextRoom = true; }
	static bool TakeOfferInNextRoom() { return std::exchange(isGoNextRoom, false); }

	static inline PerPlayer<std::vector<WeaponLevelUpInfo::Info>, WeaponLevelUpGiftData> info;
	// Whether the unlocked content of a gift is still to be shown, by the gift's number: 1 to 4.
	static inline PerPlayer<std::array<bool, 5>, WeaponLevelUpGiftData> isWeaponUpGift{};

private:
	static inline PerPlayer<bool> isGoNextRoom = false;
};
}
