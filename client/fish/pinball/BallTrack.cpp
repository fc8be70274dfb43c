/*
 * Reads a fall from its binary form: seven values of the head, then three lists, each led by its
 * length. The reader only moves forward, so the order of the reads is the format itself.
 */
#include "BallTrack.h"

#include "engine/core/ByteReader.h"

namespace Rivu {
void BallTrack::Parse(const Text &bytes)
{
	ByteReader in(bytes);
	Statistic.Clear();
	TrackEvents.Clear();
	TrackPositions.Clear();

	SceneID = in.ReadInt32();
	BornIndex = in.ReadInt32();
	DeadIndex = in.ReadInt32();
	LifeTime = in.ReadFloat();
	Velocity = in.ReadFloat();
	GlobalTriggerCount = in.ReadInt32();
	GroundTriggerCount = in.ReadInt32();

	// A length of 0 or less gives an empty list.
	for(int remaining = in.ReadInt32(); remaining > 0; --remaining) {
		// Type and index have statements of their own, because C++ does not fix the order in which
		// the arguments of a call are evaluated.
		auto type = EFixedBallType(in.ReadInt32());
		int index = in.ReadInt32();
		Statistic.Add(New<CollisionStatistic>(type, index, in.ReadInt32()));
	}

	for(int remaining = in.ReadInt32(); remaining > 0; --remaining) {
		auto type = EFixedBallType(in.ReadInt32());
		int index = in.ReadInt32();
		TrackEvents.Add(New<CollisionEvent>(type, index, in.ReadInt32()));
	}

	for(int remaining = in.ReadInt32(); remaining > 0; --remaining) {
		// Coordinates are stored as whole tenths: 125 becomes 12.5.
		float x = in.ReadInt16();
		TrackPositions.Add(Vec2{x, float(in.ReadInt16())} * 0.1f);
	}
}

int BallTrack::GetRewardBallTriggerNum(EFixedBallType ballType) const
{
	if(ballType == EFixedBallType::White)
		throw RangeError("pegs are no prizes");
	for(const Obj<CollisionStatistic> &hits : Statistic) {
		if(hits->BallType == ballType)
			return hits->TriggerCount;
	}
	// An object without an entry was not hit.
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
