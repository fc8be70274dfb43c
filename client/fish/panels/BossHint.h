#pragma once

#include "client/fish/places/TableSpot.h"
#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Keeps a hint about a boss right beside it, wherever it swims, and points at it. While something bursts there, it is hidden, and once it
// has been read it doesn't come back.
class BossHint : public Component {
public:
	void Follow(int bossId) { fishId = bossId; }
	void OnLateFrame() override;

private:
	// Changes sides when the hint has no room where it is.
	void ChooseSide(const TableSpot &boss, Vec2 size);
	// Chooses a height beside a neighbour's win.
	void ChooseLift(const TableSpot &boss, Vec2 size);
	// The hint's place at that height over the boss's middle.
	Vec2 PlaceBeside(const TableSpot &boss, Vec2 size, float height) const;
	float XBeside(const TableSpot &boss, Vec2 size) const;

	int fishId = 0;
	// The boss's side at which the hint stands; none before the first frame.
	std::optional<Side> side;
	// The hint's height over the boss's middle, and the one to which it moves.
	float lift = 0, wantedLift = 0;
	float alpha = 0;
	// For how long the hint could be read.
	float readSeconds = 0;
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
