#pragma once

#include "client/core/PerPlayer.h"
#include "engine/scene/Time.h"

namespace Rivu {
// A comparison of what was paid with what was shown. It lasts until late messages have had their time.
struct Reconciliation {
	// What is compared: an overdue order, or all gains. Once the connection was lost, no reward opens a window meanwhile.
	enum Scope { ORDER, ALL, ALL_AFTER_LOSS } scope = ALL;
	// The key of the text that names the cause.
	Text cause = "";
	// Since when late messages may come; none while the server's new balance is missing.
	std::optional<Time::Moment> startTime = {};
};

// The one that runs now.
inline PerPlayer<std::optional<Reconciliation>, class MissedRewards> reconciliation;

// Whether all gains are being compared, not an order alone.
inline bool IsReconcilingAll() { return reconciliation() && reconciliation()->scope != Reconciliation::ORDER; }
inline bool IsReconcilingAfterLoss() { return reconciliation() && reconciliation()->scope == Reconciliation::ALL_AFTER_LOSS; }
}
