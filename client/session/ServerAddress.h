#pragma once

#include "engine/core/Callback.h"
#include "engine/core/JsonFields.h"

namespace Rivu {
// Where the player's game server listens.
struct ServerAddress {
	Text ip;
	int port = 0;
	void Read(const Json &in) { READ(in, port, ip); }

	// Asks the platform. `onAnswer` gets the code of Http and the document that has the address.
	static void Request(const Callback<void(int, Text)> &onAnswer);
};
}
