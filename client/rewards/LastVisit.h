#pragma once

#include "HandlerPlayerProperty.h"
#include "Orders.h"

namespace Rivu {
// What the player had, and what was under way, when the game ended without a word. It is on the disk for as long as anything is.
struct LastVisit {
	// As it stands now.
	static LastVisit Now();
	// None when nothing was under way, or long ago: he may have been anywhere since, on another device, too.
	static std::optional<LastVisit> Load(const Text &file);
	void Read(const Json &in);
	Text Dump() const;
	// What of all that he was ever given he had read of, by thing.
	GainLedger::Things told;
	std::vector<Orders::Unsettled> orders;
	// Before these.
	int32_t coupons = 0;
	// He may only have looked at a price.
	bool isOnlyOrder = false;
	// What was under way.
	Text cause;
	// When the server had let this device in, in seconds of its clock.
	int64_t came = 0;
};
}
