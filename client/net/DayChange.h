#pragma once

#include "client/core/PerPlayer.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Raises an event when the server's day changes, so that daily features start again. After a midnight without a connection,
// or while the device slept, the event follows as soon as the player is back online.
class DayChange : public Component {
public:
	// Each lobby calls this, as a login forgets the day.
	static void ListenNextDay();
	void OnStart() override { CallEvery(&DayChange::AnnounceNewDay, 1); }

private:
	void AnnounceNewDay();

	// The last day that the game has seen.
	static inline PerPlayer<std::optional<int64_t>> day;
};
}
