#pragma once

#include "Sandbox.h"

namespace Rivu {
// The golden pig: in three kinds of rooms he comes now and then, and his pools take a little of each shot there.
class PigHunt : public ServerFeature {
public:
	using ServerFeature::ServerFeature;

	// The player sits down there.
	void Begin();
	void Update() override;
	// To whoever has caught him: what three reels show, out of the pool.
	void Pay(int seatId);
	// What that is in the long run.
	double Mean() const;
	// His pools, and who has won out of them.
	Json Record() const;

private:
	void Say(const char *action);
	void Collect();

	size_t Room() const;
	// They go on where they were.
	int64_t Pool(size_t room) const;
	void SetPool(size_t room, int64_t coins);

	double nextPig = 0, nextPool = 0, ends = 0;
	// What the seats had paid when their share was taken last.
	int64_t counted = 0;
};
}
