#pragma once

#include "FishManager.h"
#include "Path.h"
#include "Track.h"

namespace Rivu {
// How a fish follows its way: where it is now, and how it is turned there. All of it follows from the fish's own time.
class FishController {
public:
	void Init(const FishWave &wave);
	// False when it has swum to its end.
	bool CalcTransform();
	// From now on it hurries along its way, four times as fast.
	void RunAway();

	// On the table.
	Vec2 At() const { return at; }
	float Angle() const { return angle; }
	// The way that it swims, also when its picture never turns.
	float Heading() const { return heading; }

private:
	double PathTime() const;

	const Path *path = nullptr;
	FishType::MoveType moveType = FishType::TurnAndRotate;
	double fishEnterTime = 0;
	double fleesSince = 0;
	Vec2 at;
	float angle = 0, heading = 0;
};
}
