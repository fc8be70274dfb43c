#pragma once

#include "client/fish/places/TableSpot.h"
#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Keeps a hint about a boss right beside it, wherever it swims, and points at it. While something bursts there, it is hidden.
class BossHint : public Component {
public:
	void Follow(int bossId) { fishId = bossId; }
	void OnLateFrame() override;

private:
	// The hint's next place on its way to the boss's free side.
	Vec2 MoveBeside(const TableSpot &boss, Vec2 size);

	int fishId = 0;
	// 1 at the right of the boss, -1 at its left; none before the first frame.
	std::optional<float> side;
	float lift = 0, wantedLift = 0;
	float alpha = 0;
};

// Tells new players about a boss as soon as all of it can be seen.
class BossHintTrigger : public Component {
public:
	void OnFishInScreen(const FishEntered &entered);

private:
	static constexpr float SECONDS_BETWEEN_CHECKS = 0.5f;

	// Shows the hint, or looks again later if the boss has not swum in yet.
	void ShowHintWhenInView();

	int lastBossId = 0;
};
}
