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
	// The player's next visit: the first one of the day, or that of all players when no other is due or both would come close together.
	static double NextVisitTime(const Account &account, double now, double scheduledTime);
};
}
