#pragma once

#include "engine/core/Json.h"

namespace Rivu {
// Sees what goes through the game. Walks have one, to tell what has happened before a step that failed; players have none.
class Witness {
public:
	static inline Witness *current = nullptr;

	virtual void OnRequest(const Text &request) = 0;
	virtual void OnMessage(const Text &key, const Json &document) = 0;
	// Called for each listener; when there is none, once with null.
	virtual void OnEvent(const Text &event, const Shared *receiver) = 0;

protected:
	~Witness() = default;
};
}
