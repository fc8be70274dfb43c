#pragma once

#include "sandbox/Registered.h"
#include "sandbox/Sandbox.h"

namespace Rivu {
// The saved values of an event belong to one run of it. They are reset when the run is over, and when another one begins:
//
//     NEXT_RUN("festival", Sandbox &server) { server.account.Write(GIFTS, {}); }
//
// The check is made when the player comes, and when the day changes.
struct EventRuns {
	using Renewal = void (*)(Sandbox &server);
	static bool Register(const char *event, Renewal renew);
	static void Renew(Sandbox &server);
};
}

#define NEXT_RUN(event, server) REGISTERED(void, (server), ::Rivu::EventRuns::Register, event)
