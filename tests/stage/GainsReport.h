#pragma once

#include "Sandbox.h"

namespace Rivu {
// Holds what the player reads of his gains against the server's books: whatever a reward window names was given, and not told
// before, and whatever was given can be read somewhere.
class GainsReport {
public:
	explicit GainsReport(Sandbox &server);
	~GainsReport();
	// A line of the log. What is wrong about the window that it tells of, or empty.
	Text Hear(const Text &line);
	// Reads the screen. What nobody has told for long, or empty.
	Text Look();
	// Whatever comes now he may miss: he is away, or on his way.
	void Excuse();

private:
	struct Amounts;
	struct Gain {
		double at;
		Text by;
		int thing;
		int64_t count;
		// By which window of rewards, 0 for none; and whether it was read anywhere.
		int toldBy = 0;
		bool isSeen = false;
	};
	bool Explain(int thing, int64_t count, const Text &cause);

	// What he read last, and when.
	Obj<Amounts> read;
	double readAt = 0;
	// What each text that counts up had come to.
	std::map<const void *, int64_t> counted;
	Sandbox &server;
	std::deque<Gain> gains;
	int windows = 0;
};
}
