#pragma once

#include "engine/core/Json.h"

namespace Rivu {
// What a player meets for the first time, such as messages, events, fish and things, and how long nothing was new.
class Discoveries {
public:
	struct Day {
		std::vector<Text> newThings;
		// The longest stretch without anything new that began in the day's first hour.
		double longestFirstWaitSeconds = 0;
		// The longest one that began later.
		double longestLaterWaitSeconds = 0;
		// How long each long stretch was, and what ended it.
		std::vector<Text> longWaits;
	};

	void BeginDay();
	Day EndDay();
	// The player goes on for so long.
	void Pass(double seconds) { secondsPlayed += seconds; }
	double SecondsPlayed() const { return secondsPlayed; }
	// Only the first time counts.
	void Note(const Text &what);
	// Notes the message, and the things of which it tells.
	void NoteMessage(const Text &key, const Json &result);
	bool Has(const Text &what) const { return met.contains(what); }

private:
	// Ends the stretch without anything new.
	void EndWait(const Text &reason);
	void NoteRedDots(const Json &result);

	std::set<Text> met;
	Day today;
	int finishedTasks = 0;
	double secondsPlayed = 0;
	// The `secondsPlayed` when the day began, and when the player last met something new.
	double dayStart = 0, lastNewTime = 0;
};
}
