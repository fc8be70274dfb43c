#pragma once

#include "Sandbox.h"

namespace Rivu {
struct ActivityList {
	// What runs, and how far the player is with it, as if he had asked: for when he has just taken something.
	static void TellAnew(Sandbox &server)
	{
		for(const char *action : {"update", "get_theme_info"})
			server.OnRequest({{"cmd", "activity_fish"}, {"params", {{"action", action}}}});
	}
};
}
