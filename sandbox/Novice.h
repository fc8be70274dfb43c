#pragma once

#include "Sandbox.h"

namespace Rivu {
// The guide of a new player at the machines: he spins a few times, then comes from level to level.
struct Novice {
	// Notes where he is, as the game reads it; those who did not begin here have no guide.
	static void Greet(Books &books);
	// The hall has still to ask him what he would like to play first.
	static bool IsAsked(const Books &books);
	// Something has happened that may count.
	static void Count(Sandbox &server, int spins);
	// Pays for the present task and goes to the next one. False when it is not done.
	static bool Reward(Sandbox &server);
};
}
