#pragma once

#include "engine/core/Shared.h"

namespace Rivu {
class Sandbox;

// A part of the server that lives on between requests and is updated each frame: a table, a machine.
// Its constructor takes the sandbox as first argument.
//
// Features are copied and assigned, so that one that an answer has changed can be brought back when the answer fails.
class ServerFeature : public Shared {
public:
	explicit ServerFeature(Sandbox &server) : server(server) {}
	ServerFeature(const ServerFeature &other) : server(other.server) {}
	ServerFeature &operator=(const ServerFeature &) { return *this; }
	// Called once per frame.
	virtual void Update() {}

protected:
	Sandbox &server;
};
}
