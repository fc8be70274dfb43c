// Tells the game when the server's day changes while the player stays: what is there once a day is there anew. A midnight that
// the device has slept through, or in which the connection was lost, is told as soon as the player is back.
#pragma once

#include "Component.h"
#include "PerPlayer.h"

namespace Rivu {
class DayChange : public Component {
public:
	// From now on, until the game ends.
	static void ListenNextDay();
	void OnStart() override { CallEvery(&DayChange::Look, 1, 1); }

private:
	void Look();

	// The last one that he knows of.
	static inline PerPlayer<int64_t> day = 0;
};
}
