#pragma once

#include "Sandbox.h"
#include "Timetable.h"

namespace Rivu {
// The player's pearls of one day.
struct PearlProgress {
	// When the day ends.
	int64_t endTime = 0;
	// When the offer of the packs ends.
	int64_t offerEndTime = 0;
	// The index of the current shell.
	int32_t shellIndex = 0;
	// The pearls that were not used for an opened shell.
	int32_t pearlCount = 0;
	// The packs that the player has got from the offer.
	bool hasBoughtPack = false, hasFreePack = false;
	NOTED_AS({"end", endTime}, {"shell", shellIndex}, {"count", pearlCount}, {"bought", hasBoughtPack}, {"hasFree", hasFreePack},
		{"offerEnd", offerEndTime});
};

struct Pearls {
	static inline const Note<PearlProgress> PROGRESS{"pearls"};
	// The current day of pearls, if there is one.
	static std::optional<Timetable::Run> CurrentDay(const Sandbox &server);
};
}
