#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// The next half hour may be too late for a newcomer, who plays for some minutes only. So the Sea Beast comes sooner to the player's first
// visit of a day: some minutes after the player has sat down, or has asked for it.
struct FirstBeastVisit {
	// Whether the player is a newcomer who has not met the beast today.
	static bool IsDue(const Account &account, double now);
	static void MarkMet(Account &account, double now);
	// Does nothing for a player to whom no first visit is due.
	static void Plan(Account &account, double now);
	// None when no visit was planned today.
	static std::optional<double> PlannedTime(const Account &account, double now);
	// The time of the first visit, or `usual` when none is due or both would come close together.
	static double TimeOr(const Account &account, double now, double usual);
};
}
