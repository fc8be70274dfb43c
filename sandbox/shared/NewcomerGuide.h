#pragma once

#include "sandbox/Sandbox.h"

namespace Rivu {
// The guide of a new player at the machines: first some spins, then one level after another. Players who did not begin here have none.
struct NewcomerGuide {
	// Whether the hall has still to ask what the player would like to play first.
	static bool IsQuestionOpen(const Account &account);
	// Whether the first task, some spins, is done.
	static bool HasSpun(const Account &account);
	// The player has seen that step of the guide.
	static void MarkStepShown(Account &account, int step);
	// Counts spins, and looks whether a level is reached.
	static void CountSpins(Sandbox &server, int spins);
	// Pays for the current task and begins the next one. False when the task is not done.
	static bool PayTask(Sandbox &server);
	// The current task in the form that clients read; none after the last one.
	static Json TaskInfo(const Account &account);
};
}
