#pragma once

#include "Sandbox.h"

namespace Rivu {
// Compares the gains that the player reads with the server's books: each reward window may only name gains that were given and not named
// before, and each gain must be readable somewhere.
class GainsReport {
public:
	explicit GainsReport(Sandbox &server);
	~GainsReport();
	// Takes a line of the log. Returns what is wrong with the reward window that the line reports, or an empty text.
	Text Hear(const Text &line);
	// Reads the screen. Returns the gains that have not been shown for too long, or an empty text.
	Text Look();
	// The player may have missed the gains so far: he is away, or between two scenes.
	void Excuse();

private:
	struct Amounts;
	struct Gain {
		double at;
		Text by;
		int thing;
		int64_t count;
		// The number of the reward window that named the gain, 0 for none; and whether the amount was on the screen anywhere.
		int toldBy = 0;
		bool isSeen = false;
	};
	bool Explain(int thing, int64_t count, const Text &cause);

	// The amounts on the screen at the last look, and its time.
	Obj<Amounts> read;
	double readAt = 0;
	// The amount of each rolling number at the last look.
	std::map<const void *, int64_t> counted;
	Sandbox &server;
	std::deque<Gain> gains;
	int windows = 0;
};
}
