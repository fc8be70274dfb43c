#pragma once

#include "sandbox/Sandbox.h"

namespace Rivu {
// The news ticker on all screens. Wins that it reports of the player and of neighbours at the table are real.
struct News {
	// The client makes the sentence, by the kind of news. A delay lets the winner see the show of the win first.
	static void Announce(Sandbox &server, const char *kind, const Json &params, double delaySeconds = 0)
	{
		server.Send("led", {{"action", kind}, {"scope", "hall28"}, {"ts", ""}, {"params", params}}, delaySeconds);
	}

	static void AnnounceSentence(Sandbox &server, const Text &sentence, double delaySeconds = 0)
	{
		Announce(server, "server_led", {{"msg_info", sentence}}, delaySeconds);
	}
};
}
