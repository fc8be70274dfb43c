#pragma once

#include "Sandbox.h"

namespace Rivu {
// The news ticker on all screens. Wins that it reports of the player and of neighbours at the table are real.
struct News {
	// `later` lets the winner see the show of the win first.
	static void Announce(Sandbox &server, const char *what, const Json &params, double later = 0)
	{
		server.Send("led", {{"action", what}, {"scope", "hall28"}, {"ts", ""}, {"params", params}}, later);
	}

	static void Announce(Sandbox &server, const Text &sentence, double later = 0)
	{
		Announce(server, "server_led", {{"msg_info", sentence}}, later);
	}
};
}
