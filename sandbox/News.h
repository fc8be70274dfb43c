#pragma once

#include "Sandbox.h"

namespace Rivu {
// The news that run across all screens. What the player and his neighbours at a table are said to have won, they have won.
struct News {
	// As the game words it, some seconds later: whoever has won it sees his own show first.
	static void Tell(Sandbox &server, const char *what, const Json &params, double later = 0)
	{
		server.Say("led", {{"action", what}, {"scope", "hall28"}, {"ts", ""}, {"params", params}}, later);
	}
	static void Tell(Sandbox &server, const Text &sentence, double later = 0) { Tell(server, "server_led", {{"msg_info", sentence}}, later); }
};
}
