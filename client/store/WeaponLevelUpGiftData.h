#pragma once

#include "GiftMessages.h"
#include "PerPlayer.h"

namespace Rivu {
// The offer of a better cannon for coupons, and the pending steps after its purchase, which must outlive windows and scenes. Others only
// read its values.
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
	static bool TakeUnlockedGift(int gift) { return std::exchange(isWeaponUpGift[gift - 1], false); }

	// Whether that gift was bought, and its content is still to be shown.
	static bool IsUnlocked(int gift) { return isWeaponUpGift[gift - 1]; }

	// One of the four gifts was bought. The first one announces by itself which room its cannon unlocks.
	static void MarkBought(int gift)
	{
		isWeaponUpGift[gift - 1] = true;
		isNewLevelUpGift |= gift == 1;
	}

	// Whether the gift has announced the room that its cannon unlocks: true once.
	static bool TakeRoomAnnounced() { return std::exchange(isNewLevelUpGift.Mutable(), false); }
	// The player goes on to the next room, which offers the gift.
	static void OfferInNextRoom() { isGoNextRoom = true; }
	static bool TakeOfferInNextRoom() { return std::exchange(isGoNextRoom.Mutable(), false); }
	static void SetShownByForge(bool isShown) { isForgeShowGift = isShown; }
	static bool TakeShownByForge() { return std::exchange(isForgeShowGift.Mutable(), false); }

	static inline PerPlayer<std::vector<WeaponLevelUpInfo::Info>, WeaponLevelUpGiftData> info;
	// For each of the four gifts: its unlocked content is still to be shown.
	static inline PerPlayer<std::array<bool, 4>, WeaponLevelUpGiftData> isWeaponUpGift{};
	// The next new cannon shows no message about the room that it unlocks.
	static inline PerPlayer<bool, WeaponLevelUpGiftData> isNewLevelUpGift = false;
	// The player moves to the next room, and sees the gift there.
	static inline PerPlayer<bool, WeaponLevelUpGiftData> isGoNextRoom = false;
	// The forge has already shown the gift.
	static inline PerPlayer<bool, WeaponLevelUpGiftData> isForgeShowGift = false;
};
}
