#pragma once

#include "Rng.h"
#include "sandbox/Sandbox.h"

namespace Rivu {
// A part of a fish table. Assigned, it takes over the state of another one, and stays at its own table.
class TablePart {
public:
	TablePart(Sandbox &server, Rng &rng) : server(server), rng(rng) {}
	TablePart(const TablePart &) = default;
	TablePart &operator=(const TablePart &) { return *this; }

protected:
	Sandbox &server;
	Rng &rng;
};
}
