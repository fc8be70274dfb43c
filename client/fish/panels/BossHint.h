#pragma once

#include "client/fish/table/TableEvents.h"

namespace Rivu {
// Keeps a hint about a boss right beside it, wherever it swims, and points at it. While something bursts there, it is hidden.
class BossHint : public Component {
public:
	void OnLateFrame() override;

	int fishId = 0;

private:
	// 1 at the right of the boss, -1 at its left; 0 before the first frame.
	float side = 0;
	float lift = 0, wantedLift = 0;
	float alpha = 0;
};

// Tells new players about a boss as soon as all of it can be seen.
class BossLookout : public Component {
public:
	void OnFishInScreen(const FishEntered &entered);

private:
	// Until it is seen whether a boss has swum in.
	static constexpr float SECONDS_BETWEEN_LOOKS = 0.5f;

	void Look();

	// The boss that came last.
	int bossId = 0;
};
}
