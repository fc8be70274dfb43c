#pragma once

#include "GiftMessages.h"
#include "PerPlayer.h"

namespace Rivu {
// The better cannon that is offered for coupons, and what has still to follow when one was bought: windows and scenes
// come and go meanwhile.
struct WeaponLevelUpGiftData : Shared {
	// The only one of the list that is ever shown; none while there is none, or its time is over.
	static const WeaponLevelUpInfo::Info *Offer();
	// Its window, if there is one.
	static void ShowOffer();
	// The same for who has not asked for it. Once he has seen an offer, it leaves him alone.
	static void Propose();
	// He has not seen it, and has the coupons.
	static bool IsNews();
	// For who wants to see it: when its time is over, the server has the next one.
	static void AskForOffer();

	static inline PerPlayer<std::vector<WeaponLevelUpInfo::Info>> info;
	// What each of the four gifts has unlocked is still to be told.
	static inline PerPlayer<std::array<bool, 4>> isWeaponUpGift{};
	// The next confirmation of a new cannon needs no word on the room that it opens.
	static inline PerPlayer<bool> isNewLevelUpGift = false;
	// The player goes on to the next room, and sees the gift there.
	static inline PerPlayer<bool> isGoNextRoom = false;
	// The forge has shown the gift already.
	static inline PerPlayer<bool> isForgeShowGift = false;
};
}
