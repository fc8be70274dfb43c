#pragma once

#include "engine/core/Text.h"

namespace Rivu {
// The log that players can send. That of the run before stands beside it.
class GameLog {
public:
	static void Open();
	// Writes the warnings and errors since the last call: the first ones, if there are very many. A full log begins anew, and the full one
	// takes the place of the one before.
	static void Write();
	// Adds why the game has ended, whether the log is open or not.
	static void AddFailure(const Text &reason);
};
}
