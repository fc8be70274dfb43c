/*
 * Turns a parsed record into a path that can be read between frames and a queue of collisions that
 * empties as time advances.
 */
#include "BallFall.h"

using namespace std;

namespace Rivu {
BallFall::BallFall(const BallTrack &track)
{
	for(Vec2 position : track.TrackPositions)
		positions.push_back(position);
	for(const Obj<CollisionEvent> &collision : track.TrackEvents)
		collisions.push_back(collision);
	// TakeCollisions stops at the first later collision, so the queue must be in order of time.
	// Touches in the same frame keep the order of the record.
	ranges::stable_sort(collisions, {}, &CollisionEvent::Frame);
}

BallFall::BallFall(const BallTrack &track, Vec2 slot, Vec2 bucket) : BallFall(track)
{
	// SlideInto and PositionAt need at least one position.
	if(positions.empty())
		positions.push_back(slot);
	SlideInto(bucket);
}

Vec2 BallFall::PositionAt(float frame) const
{
	if(frame >= LastFrame())
		return positions.back();
	const auto before = size_t(frame);
	return positions[before] + (positions[before + 1] - positions[before]) * (frame - float(before));
}

vector<Obj<CollisionEvent>> BallFall::TakeCollisions(float frame)
{
	vector<Obj<CollisionEvent>> due;
	while(!collisions.empty() && float(collisions.front()->Frame) <= min(frame, LastFrame())) {
		due.push_back(collisions.front());
		collisions.pop_front();
	}
	return due;
}

void BallFall::SlideInto(Vec2 bucket)
{
	constexpr float BUCKET_RADIUS = 40;
	constexpr float SLIDE_FRAMES = 30;
	const Vec2 last = positions.back();
	const Vec2 rest = bucket - last;
	if(rest.Length() <= BUCKET_RADIUS)
		return;
	for(float frame = 1; frame <= SLIDE_FRAMES; ++frame) {
		const float fraction = frame / SLIDE_FRAMES;
		// Sideways evenly, downwards ever faster: at frame 15 of 30, half of x and a quarter of y
		// are done.
		positions.push_back(last + Vec2{rest.x * fraction, rest.y * fraction * fraction});
	}
}
}
