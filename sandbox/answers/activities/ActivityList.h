#pragma once

#include "sandbox/Sandbox.h"

namespace Rivu {
struct ActivityList {
	// Sends the list again, after the player has claimed something.
	static void SendAgain(Sandbox &server)
	{
		for(const char *action : {"update", "get_theme_info"})
			server.Ask("activity_fish", action);
	}
};
}
