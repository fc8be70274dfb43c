#pragma once

#include "Sandbox.h"

namespace Rivu {
// The golden pig: in three kinds of rooms he comes now and then, and his pools grow while he is about.
class PigServer : public Place {
public:
	using Place::Place;

	// The player sits down there.
	void Begin();
	void Update() override;
	// To whoever has caught him: what three reels show, out of the pool.
	void Pay(int seatId);

private:
	void Say(const char *action);

	std::array<int64_t, 3> pools{1'250'000, 3'480'000, 9'760'000};
	double nextPig = 0, nextPool = 0, ends = 0;
};
}
