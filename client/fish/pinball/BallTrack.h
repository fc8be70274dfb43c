// A recorded fall of a pinball: the ball's position in each frame, and all collisions.
#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// The objects on the board: pegs, and the three prizes that hits fill up.
enum class EFixedBallType : int { White, RewardA, RewardB, RewardC };
constexpr const char *NamesOf(EFixedBallType) { return "White RewardA RewardB RewardC"; }

// Total number of hits on one object.
struct CollisionStatistic : Shared {
	CollisionStatistic() = default;
	CollisionStatistic(EFixedBallType type, int index, int count) : BallType(type), BallIndex(index), TriggerCount(count) {}
	void Trigger() { ++TriggerCount; }

	EFixedBallType BallType = EFixedBallType::White;
	int BallIndex = 0, TriggerCount = 0;
};

// One touch. Pegs are counted row by row.
struct CollisionEvent : Shared {
	CollisionEvent() = default;
	CollisionEvent(EFixedBallType type, int index, int frame) : BallType(type), BallIndex(index), Frame(frame) {}

	EFixedBallType BallType = EFixedBallType::White;
	int BallIndex = 0, Frame = 0;
};

// The whole record.
struct BallTrack : Shared {
	static constexpr float FRAME_SECONDS = 0.02f;

	// Throws if the data ends too early; everything read before is kept.
	void Parse(const Text &bytes);
	// Hits on the first prize of that type. Throws for pegs.
	int GetRewardBallTriggerNum(EFixedBallType ballType) const;

	// The head of the record. Only scripts read it.
	int SceneID = 0, BornIndex = 0, DeadIndex = 0;
	int GlobalTriggerCount = 0, GroundTriggerCount = 0;
	float LifeTime = 0, Velocity = 0;
	// The touches of each object.
	SharedList<Obj<CollisionStatistic>> Statistic;
	// All touches, in the order of the record.
	SharedList<Obj<CollisionEvent>> TrackEvents;
	// The ball's place in each frame, seen from the centre of the board.
	SharedList<Vec2> TrackPositions;
};
}
