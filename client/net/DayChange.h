// Tells the game when the server's day changes while the player stays: what is there once a day is there anew.
#pragma once

#include "Component.h"

namespace Rivu {
class DayChange : public Component {
public:
	// Waits for the next midnight, once, instead of any wait before.
	static void ListenNextDay();
	Routine WaitNextDay(float sec);
};
}
