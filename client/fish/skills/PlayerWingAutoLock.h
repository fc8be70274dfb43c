#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Selects the next fish when the lock has lost its target.
class PlayerWingAutoLock : public Component {
public:
	void OnStart() override;
	void OnSetLockMark(int fishId);
	void ReadMatchTargets();
	void OnMatchEnd() { matchTarget.clear(); }

private:
	// Who swims below the buttons is let go, if there is somebody in the open.
	void StayInTheOpen();
	void LockBestFish();
	// A fish that counts in the tournament, else one that the current task asks for, else the most valuable one; 0 without any.
	int BestFish() const;

	// The kinds of fish that count in the tournament, the best first.
	std::vector<int> matchTarget;
};
}
