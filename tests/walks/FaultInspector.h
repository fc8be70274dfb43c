#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
class Walk;

// Looks for faults while a tester plays: errors in the log, gains that are told wrongly, windows that open by themselves, covered buttons,
// texts that cannot be read, a machine or a cannon that stands still, a wrong balance. What has happened before is not the tester's doing.
class FaultInspector {
public:
	// Pictures of the faults get this name and a number. Spins need not end for a player who may leave out what the machine waits for.
	FaultInspector(Walk &walk, Text pictureName, bool mustSpinsEnd);

	// Looks at the screen and the log. Call this several times a second.
	void Inspect();
	// Call this before each tap on the water.
	void InspectCannon();
	// Call these two where the player can see his whole balance, and in the lobby. The first one waits for numbers that still roll.
	void InspectBalance();
	void InspectComponentCount();
	// Adds what a tester has found by himself. Each cause is reported once, whatever numbers it names.
	void Report(const Text &fault, const Text &details = "");
	void NoteAction(const Text &action);

	// Each fault with the last actions before it and a picture; empty when all was well.
	Text AllReports() const;
	// The number of looks by place, as "scene/window".
	const std::map<Text, int> &Places() const { return places; }
	// How many lines the game has logged so far.
	int LoggedLines() const { return loggedLines; }
	// Whether the game is played over a real connection.
	bool IsOnline() const { return isOnline; }

private:
	void InspectLog();
	void InspectWindows();
	void InspectMachine();
	void InspectButtons();

	// How a machine's spin stands, and since when.
	struct SpinState {
		int status;
		double startTime;
	};

	Walk &walk;
	const Text pictureName;
	const bool mustSpinsEnd;
	const bool isOnline;
	// The faults that were found, by cause.
	std::map<Text, Text> reports;
	std::deque<Text> lastActions;
	double lastActionTime = 0;
	std::map<Text, int> places;
	std::vector<Text> openWindows;
	// For how many looks in a row each button has been covered.
	std::map<Text, int> coveredLooks;
	// None while no machine has to move.
	std::optional<SpinState> spin;
	int firedShots = 0;
	// Taps on the water in a row that fired no shot.
	int silentTaps = 0;
	int loggedLines = 0;
	// The number of components at each visit of the lobby.
	std::vector<int> componentCounts;
};
}
