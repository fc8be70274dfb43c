/*
 * Moves a die along a computed path to a face that is known beforehand. Throw sets up a Flight,
 * and Fly advances it each frame, with place, height and spin all taken from the share of time
 * that has passed. At the end the flight is dropped and the listeners are told. ShowFace sets a
 * face without a flight.
 */
#include "Die.h"

#include "client/View.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
void Die::OnCreate()
{
	SetRotation(RotationFor(face));
	if(!HasShadow())
		return;
	// SetHeight overwrites both, so the values at rest are kept here for it to start from.
	ground = shadow->localPos;
	shadowAlpha = shadow->Get<Image>()->color.a;
}

void Die::Throw(int thrownFace, Vec2 start, float seconds)
{
	// The die comes to rest a little askew, so that three of its faces can be seen.
	constexpr float MIN_SKEW = 20, MAX_SKEW = 32;
	constexpr float MIN_SECONDS = 0.1f;

	// In the middle of a flight the node is somewhere in the air, so the landing place of that
	// flight is used again.
	const Vec3 to = flight ? flight->to : node->localPos;
	flight = Flight{
		.from = {start.x, start.y, to.z},
		.to = to,
		.endRotation = RotationFor(thrownFace),
		.seconds = max(seconds, MIN_SECONDS),
	};

	// Whole quarter turns vary the look but keep the edges 20 to 32 degrees askew.
	restAngle = Random::Range(MIN_SKEW, MAX_SKEW) + 90 * float(Random::Range(0, 4));
	// Puts the die at its start at once, so it is not seen at its landing place until the next
	// frame.
	Fly();
}

void Die::ShowFace(int shownFace)
{
	// Breaks off a flight at its landing place, without calling `landed`.
	if(flight)
		node->localPos = exchange(flight, nullopt)->to;
	SetRotation(RotationFor(shownFace));
	SetHeight(0);
}

void Die::OnFrame()
{
	if(flight)
		Fly();
}

Vec3 Die::RotationFor(int shownFace)
{
	static constexpr Vec3 FACE_ANGLES[] = {{0, 0, 0}, {0, 90, 0}, {-90, 0, 0}, {90, 0, 0}, {0, -90, 0}, {0, 180, 0}};
	// Numbers outside 1 to 6 take the nearest face: 0 shows the 1, 9 shows the 6.
	return FACE_ANGLES[clamp(shownFace, 1, 6) - 1];
}

void Die::Fly()
{
	constexpr float SPIN_ANGLE = 720;
	// Three hops, each lower and shorter than the last.
	constexpr array LANDINGS{0.f, 0.5f, 0.8f, 1.f};
	constexpr array HOP_HEIGHTS{90.f, 31.5f, 9.f};

	flight->flownSeconds += Time::StepTime();
	const float progress = min(flight->flownSeconds / flight->seconds, 1.f);
	const float remaining = 1 - progress;
	size_t hop = 0;
	while(hop + 1 < HOP_HEIGHTS.size() && progress >= LANDINGS[hop + 1])
		++hop;

	// The height is a parabola, 0 at both ends of a hop and highest halfway. At progress 0.6 the
	// die is a third into the second hop, 28 high, with 0.16 of the way and of the spin left.
	const float hopProgress = (progress - LANDINGS[hop]) / (LANDINGS[hop + 1] - LANDINGS[hop]);
	const float height = HOP_HEIGHTS[hop] * 4 * hopProgress * (1 - hopProgress);
	node->localPos = flight->to + (flight->from - flight->to) * (remaining * remaining) + Vec3{0, height, 0};
	const float spin = SPIN_ANGLE * remaining * remaining;
	SetRotation(flight->endRotation + Vec3{spin, spin / 2, 0});
	SetHeight(height);

	// Sounds when a new hop begins, so the end of the last hop is silent.
	if(hop > flight->hops) {
		flight->hops = hop;
		Audio::PlayEffect("dice_hit");
	}

	if(progress < 1)
		return;
	// Dropped before the call, so that a listener can throw the die again without losing the new
	// flight.
	flight.reset();
	landed.Call();
}

void Die::SetRotation(Vec3 angles)
{
	// The camera looks at the die from above.
	constexpr float CAMERA_ANGLE = 36;
	cube->localEuler = angles;
	// The parent takes the tilt and the skew, which leaves the cube's own angles to the face
	// alone.
	if(HasCube())
		cube->Parent()->localEuler = {CAMERA_ANGLE, 0, restAngle};
}

// A higher die has a paler and wider shadow.
void Die::SetHeight(float height)
{
	// At this height the shadow is at its widest and palest.
	constexpr float FADED_HEIGHT = 160;
	constexpr float EXTRA_WIDTH = 0.5f, LOST_ALPHA = 0.7f;
	if(!HasShadow())
		return;
	const float fading = clamp(height / FADED_HEIGHT, 0.f, 1.f);
	const float scale = 1 + fading * EXTRA_WIDTH;
	// Moves down by as much as the die is up, which keeps the shadow on the ground. At height 80
	// it is 1.25 times as wide and has 0.65 of its opacity.
	shadow->localPos = ground - Vec3{0, height, 0};
	shadow->localScale = {scale, scale, 1};
	shadow->Get<Image>()->color.a = shadowAlpha * (1 - fading * LOST_ALPHA);
}

REFLECT(Die, Component)
{
	FIELDS(landed, cube, shadow, face, restAngle);
	METHODS(ShowFace);
}
}
