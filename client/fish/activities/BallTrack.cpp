/*
 * Reads the binary record of one ball's fall: a fixed head, then three lists, each led by its
 * count. The board replays the positions and touches; the statistics tell how often a prize was
 * hit.
 */
#include "BallTrack.h"

#include "ByteReader.h"

namespace Rivu {
void BallTrack::Parse(const Text &bytes)
{
	ByteReader in(bytes);
	// Emptied first, so the same object can parse another record without mixing the two.
	Statistic.Clear();
	TrackEvents.Clear();
	TrackPositions.Clear();

	SceneID = in.Int32();
	BornIndex = in.Int32();
	DeadIndex = in.Int32();
	LifeTime = in.Float();
	Velocity = in.Float();
	GlobalTriggerCount = in.Int32();
	GroundTriggerCount = in.Int32();

	for(int32_t remaining = in.Int32(); remaining > 0; --remaining) {
		// Type and index are read into locals because C++ does not fix the order in which function
		// arguments are evaluated. Only the last read may stand in the call.
		auto type = EFixedBallType(in.Int32());
		int32_t index = in.Int32();
		Statistic.Add(New<CollisionStatistic>(type, index, in.Int32()));
	}

	for(int32_t remaining = in.Int32(); remaining > 0; --remaining) {
		auto type = EFixedBallType(in.Int32());
		int32_t index = in.Int32();
		TrackEvents.Add(New<CollisionEvent>(type, index, in.Int32()));
	}

	// Coordinates are stored as whole tenths: 1234 becomes 123.4. A count of zero or less gives an
	// empty list.
	for(int32_t remaining = in.Int32(); remaining > 0; --remaining) {
		float x = in.Int16();
		TrackPositions.Add(Vec2{x, float(in.Int16())} * 0.1f);
	}
}

int32_t BallTrack::GetRewardBallTriggerNum(EFixedBallType ballType) const
{
	if(ballType == EFixedBallType::White)
		throw RangeError("pegs are no prizes");
	// Returns the first entry of that type and does not add up several.
	for(const Obj<CollisionStatistic> &hits : Statistic) {
		if(hits->BallType == ballType)
			return hits->TriggerCount;
	}
	return 0;
}

REFLECT(CollisionStatistic, Shared)
{
	FIELDS(BallType, BallIndex, TriggerCount);
	METHODS(Trigger);
}

REFLECT(CollisionEvent, Shared) { FIELDS(BallType, BallIndex, Frame); }

REFLECT(BallTrack, Shared)
{
	FIELDS(SceneID, BornIndex, DeadIndex, LifeTime, Velocity, GlobalTriggerCount, GroundTriggerCount, Statistic, TrackEvents,
		TrackPositions);
	METHODS(Parse, GetRewardBallTriggerNum);
}
}
