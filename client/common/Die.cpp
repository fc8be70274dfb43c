/*
 * Moves a die along a computed path instead of simulating it. Throw fixes the start, target, final
 * rotation and duration; Fly derives position, spin and shadow from the elapsed share of the
 * flight, so the die ends exactly on its target and face.
 */
#include "Die.h"

#include "Random.h"
#include "View.h"

using namespace std;

namespace Rivu {
Vec3 Die::RotationFor(int shownFace)
{
	static constexpr Vec3 FACE_ANGLES[] = {{0, 0, 0}, {0, 90, 0}, {-90, 0, 0}, {90, 0, 0}, {0, -90, 0}, {0, 180, 0}};
	return FACE_ANGLES[clamp(shownFace, 1, 6) - 1];
}

void Die::OnCreate()
{
	SetRotation(RotationFor(face));
	if(!HasShadow())
		return;
	// SetHeight works from these resting values each time, so its changes do not add up.
	ground = shadow->localPos;
	shadowAlpha = shadow->Get<Image>()->color.a;
}

void Die::SetRotation(Vec3 angles)
{
	// The camera looks at the die from above.
	constexpr float CAMERA_ANGLE = 36;
	cube->localEuler = angles;
	// Without a separate cube, this would tilt the node that contains the die.
	if(HasCube())
		cube->Parent()->localEuler = {CAMERA_ANGLE, 0, askew};
}

// A higher die has a paler and wider shadow.
void Die::SetHeight(float height)
{
	if(!HasShadow())
		return;
	// At height 80, far is 0.5: the shadow is 1.25 times as wide and has 65% of its alpha. Moving
	// it down by the height cancels the rise of the node.
	float far = clamp(height / 160, 0.f, 1.f);
	shadow->localPos = ground - Vec3{0, height, 0};
	shadow->localScale = Vec3{1 + far * 0.5f, 1 + far * 0.5f, 1};
	shadow->Get<Image>()->color.a = shadowAlpha * (1 - far * 0.7f);
}

void Die::ShowFace(int shownFace)
{
	isFlying = false;
	SetRotation(RotationFor(shownFace));
	SetHeight(0);
}

void Die::Throw(int thrownFace, Vec2 start, float seconds)
{
	// So far askew, the die shows three faces.
	constexpr float MIN_SKEW = 20, MAX_SKEW = 32;
	// During a flight the node is in the air, so a new throw keeps the old target.
	if(!isFlying)
		to = node->localPos;
	from = {start.x, start.y, to.z};
	endRotation = RotationFor(thrownFace);
	askew = Random::Range(MIN_SKEW, MAX_SKEW) + 90 * float(Random::Range(0, 4));
	isFlying = true;
	flownSeconds = 0;
	flightSeconds = max(seconds, 0.1f);
	hops = 0;
	Fly();
}

void Die::OnFrame()
{
	if(isFlying)
		Fly();
}

void Die::Fly()
{
	constexpr float SPIN_ANGLE = 720;
	// Three hops, each lower and shorter than the last.
	constexpr array LANDINGS{0.f, 0.5f, 0.8f, 1.f};
	constexpr array HOP_HEIGHTS{90.f, 31.5f, 9.f};

	flownSeconds += Time::FrameTime();
	float done = min(flownSeconds / flightSeconds, 1.f), left = 1 - done;
	size_t hop = 0;
	while(hop < 2 && done >= LANDINGS[hop + 1])
		++hop;

	// At 65% of the flight, hop is 1 and part is 0.5, the top of the second hop: 31.5. At the end
	// part is 1 and the height 0.
	float part = (done - LANDINGS[hop]) / (LANDINGS[hop + 1] - LANDINGS[hop]);
	float height = HOP_HEIGHTS[hop] * 4 * part * (1 - part);
	node->localPos = to + (from - to) * (left * left) + Vec3{0, height, 0};
	SetRotation(endRotation + Vec3{SPIN_ANGLE * left * left, SPIN_ANGLE * 0.5f * left * left, 0});
	SetHeight(height);

	if(int(hop) > hops) {
		hops = int(hop);
		Audio::PlayEffect("dice_hit");
	}

	if(done < 1)
		return;
	// Cleared first, so a listener that throws again gets the resting place as its target.
	isFlying = false;
	landed.Call();
}

REFLECT(Die, Component)
{
	FIELDS(landed, cube, shadow, face, askew);
	METHODS(ShowFace);
}
}
