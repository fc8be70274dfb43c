#pragma once

#include "Sandbox.h"

namespace Rivu {
// The golden pig: in three kinds of rooms he comes now and then, and his pools grow while he is about. A note "pig" brings him
// so many seconds after the player has sat down.
class PigServer : public Place {
public:
	using Place::Place;

	// The player sits down there.
	void Begin();
	void Update() override;
	// To whoever has caught him: what three reels show, out of the pool.
	void Pay(int seatId);
	// His pools, and who has won out of them.
	Json Record() const;

private:
	void Say(const char *action);

	size_t Room() const;
	// They go on where they were.
	int64_t Pool(size_t room) const;
	void SetPool(size_t room, int64_t coins);

	double nextPig = 0, nextPool = 0, ends = 0;
};
}
