#pragma once

#include "Sandbox.h"

namespace Rivu {
// The guide of a new player at the machines: first some spins, then one level after another.
struct Novice {
	// Notes the progress in the form that clients read. Players who did not begin here have no guide.
	static void OnLogin(Account &account);
	// Whether the hall has still to ask what the player would like to play first.
	static bool IsQuestionOpen(const Account &account);
	// Counts spins, and looks whether a level is reached.
	static void CountSpins(Sandbox &server, int spins);
	// Pays for the present task and begins the next one. False when the task is not done.
	static bool PayTask(Sandbox &server);
};
}
