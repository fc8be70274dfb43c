#pragma once

#include "Sandbox.h"

namespace Rivu {
// What is noted of an event belongs to its run: it is done away with when that is over, and when another one begins.
//
//     NEXT_RUN("festival") { server.books.notes.Set("festival", Json::Object()); }
//
// That is when he comes, and when his day changes.
struct EventRuns {
	using Renewal = void (*)(Sandbox &server);
	static bool Know(const char *event, Renewal renew);
	static void Renew(Sandbox &server);
};
}

#define NEXT_RUN(event) TASK_FOR(::Rivu::EventRuns::Know, event)
