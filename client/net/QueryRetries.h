#pragma once

#include "engine/core/Json.h"

namespace Rivu {
// Queries without an answer: they are repeated at growing intervals, and soon after a silence of the server. RequestTracker tells what has
// been sent and answered.
class QueryRetries {
public:
	// Keeps the query until its answer arrives. An equal one that is still open begins anew.
	static void Keep(const Text &name, const Json &request);
	static bool IsKept(const Text &name);
	// The message has answered the queries of its name, except those that its listeners have sent since.
	static void Drop(const Text &name);
	static void DropAll();
	// Repeats the query at once after its first refusal. Returns how often the server has refused it; 0 for an unknown one.
	static int OnRefusal(const Text &name);
	// Called for each message before its listeners.
	static void OnMessage(const Text &name);

	// Called once per frame: sends the queries again that are due.
	static void Run(void (*send)(const Json &request));
	// Repeats all queries in the next frame.
	static void RetryAllNow();
};
}
