#pragma once

#include "BallTrack.h"

namespace Rivu {
// A recorded fall as a board plays it: where the ball is at each moment, and what it hits on its way. Moments are frames of the record.
class BallFall {
public:
	// Records play at twice the speed.
	static constexpr float FRAME_SECONDS = BallTrack::FRAME_SECONDS / 2;

	explicit BallFall(const BallTrack &track);
	// Leads the ball from its slot into its bucket, wherever a damaged record begins and ends.
	BallFall(const BallTrack &track, Vec2 slot, Vec2 bucket);

	// Below 0 for an empty record.
	float LastFrame() const { return float(positions.size()) - 1; }
	// Between two frames the ball moves straight.
	Vec2 PositionAt(float frame) const;
	// The collisions up to that moment, each of them once.
	std::vector<Obj<CollisionEvent>> TakeCollisions(float frame);

private:
	void SlideInto(Vec2 bucket);

	// The ball's places, one for each frame.
	std::vector<Vec2> positions;
	// The collisions that are still to come, in the order of time.
	std::deque<Obj<CollisionEvent>> collisions;
};
}
