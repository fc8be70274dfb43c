#pragma once

#include "WeaponOfferMessages.h"
#include "client/core/PerPlayer.h"

namespace Rivu {
// The four gifts, by the multiple of the cannon that each of them brings.
enum UpgradeGift : int { GIFT_3000 = 1, GIFT_10000, GIFT_50000, GIFT_100000 };

// The offer of a better cannon for coupons, and what is still to be shown after its purchase, in whichever scene.
struct WeaponLevelUpGiftData : Shared {
	static void Apply(const CannonOffers &msg) { info = msg.offers; }
	// Only the first entry of the list is offered; null when the list is empty or the offer has expired.
	static const CannonOffers::Info *CurrentOffer();
	// The multiple of the cannon that the gift brings, 0 for an unknown gift.
	static int MultipleOf(UpgradeGift gift);
	// None for a cannon that is in no gift.
	static std::optional<UpgradeGift> GiftWith(int multiple);
	// A bought gift is unshown until the player has seen its content. These two tell so once.
	static std::optional<UpgradeGift> TakeAnyUnshownGift();
	static bool TakeUnshownGift(UpgradeGift gift) { return std::exchange(isWeaponUpGift[gift], false); }
	static bool IsUnshown(UpgradeGift gift) { return isWeaponUpGift[gift]; }
	static void MarkBought(UpgradeGift gift) { isWeaponUpGift[gift] = true; }

	// The player goes on to the next room, which offers the gift.
	static void OfferInNextRoom() { isGoNextRoom = true; }
	static bool TakeOfferInNextRoom() { return std::exchange(isGoNextRoom, false); }

	static inline PerPlayer<std::vector<CannonOffers::Info>, WeaponLevelUpGiftData> info;
	// The unshown gifts, by UpgradeGift.
	static inline PerPlayer<std::array<bool, GIFT_100000 + 1>, WeaponLevelUpGiftData> isWeaponUpGift{};

private:
	static inline PerPlayer<bool> isGoNextRoom = false;
};
}
