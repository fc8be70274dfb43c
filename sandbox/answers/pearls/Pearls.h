#pragma once

#include "sandbox/Sandbox.h"

namespace Rivu {
// What the player has claimed of the two packs: the free one is for buyers of the other.
enum class PearlPacks { NONE, BOUGHT, BOTH };

// The player's pearls of one day.
struct PearlDay {
	// When the day ends.
	int64_t endTime = 0;
	// When the offer of the packs ends; none before it begins.
	std::optional<int64_t> offerEndTime{};
	// The index of the current shell.
	int shellIndex = 0;
	// The pearls that were not used for an opened shell.
	int pearlCount = 0;
	PearlPacks packs = PearlPacks::NONE;
	SAVED(endTime, offerEndTime, shellIndex, pearlCount, packs);
};

namespace Saved {
	inline const SavedValue<PearlDay> PEARL_DAY{"pearlDay"};
}

struct PearlDrop {
	int count = 0;
	// None for a spin at a machine.
	std::optional<int> fishId{};
};

struct Pearls {
	// Whether fish and spins drop pearls now.
	static bool AreDropped(const Sandbox &server);
	// The current day; a new one when the last is over.
	static PearlDay DayAt(const Account &account, double now);
	// Sends by mail what the player has not claimed from a day that is over, and begins the next one. Returns the current day.
	static PearlDay SettleDay(Sandbox &server);
	// What a buyer of the pack for coupons gets for nothing: see PearlOffer.cpp.
	static Json FreePackRewards(const Account &account);
	// Adds the pearls to the current shell.
	static void Add(Sandbox &server, const PearlDrop &drop);
};
}
