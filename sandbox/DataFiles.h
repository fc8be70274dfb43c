#pragma once

#include "engine/core/Json.h"

namespace Rivu {
// The files of answers/ and messages/ as they are written, with their placeholders. An edit counts at once; a broken file throws.
struct DataFiles {
	static bool HasAnswer(const Text &request);
	static Json ReadAnswer(const Text &request);
	// None when there is no such file.
	static Json ReadMessage(const Text &name);
	// The name of the message that answers a request, if nothing else does.
	static std::optional<Text> FindMessageFor(const Text &request);
	// All requests that one of these files answers.
	static std::set<Text> KnownRequests();
};
}
