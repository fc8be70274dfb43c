#pragma once

#include "Sandbox.h"

namespace Rivu {
// The news ticker on all screens. Wins that it reports of the player and of neighbours at the table are real.
struct News {
	// A delay lets the winner see the show of the win first.
	static void Announce(Sandbox &server, const char *what, const Json &params, double delaySeconds = 0)
	{
		server.Send("led", {{"action", what}, {"scope", "hall28"}, {"ts", ""}, {"params", params}}, delaySeconds);
	}

	static void Announce(Sandbox &server, const Text &sentence, double delaySeconds = 0)
	{
		Announce(server, "server_led", {{"msg_info", sentence}}, delaySeconds);
	}
};
}
