#pragma once

#include "engine/core/Shared.h"

namespace Rivu {
class Sandbox;

// A part of the server that lives on between requests and is updated each frame: a table, a machine.
// Its constructor takes the sandbox as first argument.
class ServerFeature : public Shared {
public:
	explicit ServerFeature(Sandbox &server) : server(server) {}
	// Called once per frame.
	virtual void Update() {}

protected:
	Sandbox &server;
};
}
