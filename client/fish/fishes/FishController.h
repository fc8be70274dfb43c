#pragma once

#include "FishType.h"
#include "Path.h"
#include "client/fish/table/FishManager.h"

namespace Rivu {
// The position and rotation of a fish on its path, calculated from the fish's own time.
class FishController {
public:
	void Init(const FishWave &arrival);
	// Moves the fish along its path. False at the end of the path.
	bool CalcTransform();
	// From now on the fish follows its path much faster.
	void RunAway();

	// The fish's place in table coordinates.
	Vec2 Pos() const { return pos; }
	// Where it will be so many seconds later. None after the end of the path.
	std::optional<Vec2> PosIn(double seconds) const;
	// How far the picture is turned.
	float Angle() const;
	// The swimming direction, even if the picture never turns.
	float Heading() const { return heading; }

private:
	double PathTime() const;

	const Path *path = nullptr;
	FishType::MoveType moveType = FishType::TurnAndRotate;
	double fishEnterTime = 0;
	// When the fish began to flee, in fish time.
	std::optional<double> fleeTime;
	Vec2 pos;
	float heading = 0;
};
}
