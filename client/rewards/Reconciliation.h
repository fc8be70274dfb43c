#pragma once

#include "client/core/PerPlayer.h"
#include "engine/scene/Time.h"

namespace Rivu {
// A comparison of what was paid with what was shown: of all gains, or only of orders. It lasts until late messages have had their time.
struct Reconciliation {
	enum { NONE, ORDER, ALL } scope = NONE;
	// The key of the text that names the cause.
	Text cause;
	// Since when late messages may come; none while the server's new balance is missing.
	std::optional<Time::Moment> startTime = 0;
	// The connection was lost: no reward opens a window meanwhile.
	bool isAfterLoss = false;
	bool IsPending() const { return scope != NONE; }
	bool IsOfAllGains() const { return scope == ALL; }
};

// The one that runs now.
inline PerPlayer<Reconciliation, class MissedRewards> reconciliation;
}
