/*
 * Animates a thrown die: Throw sets the path, OnFrame follows it, and `length` is above 0 only
 * during the flight.
 */
#include "Die.h"

#include "View.h"

using namespace std;

namespace Rivu {
Vec3 Die::Lying(int face)
{
	static constexpr Vec3 SIDES[] = {{0, 0, 0}, {0, 90, 0}, {-90, 0, 0}, {90, 0, 0}, {0, -90, 0}, {0, 180, 0}};
	return SIDES[clamp(face, 1, 6) - 1];
}

void Die::Rest(int face)
{
	length = 0;
	node->localEuler = Lying(face);
}

void Die::Throw(int face, Vec2 start, float seconds)
{
	// In mid-flight `localPos` is no resting place, so a repeated throw keeps the old target.
	if(length <= 0)
		to = node->localPos;
	from = {start.x, start.y, to.z};
	lying = Lying(face);
	time = 0;
	hops = 0;
	length = max(seconds, 0.1f);
	OnFrame();
}

void Die::OnFrame()
{
	if(length <= 0)
		return;
	constexpr float TURNS = 720, HIGH = 90;
	time += Time::FrameTime();
	float done = min(time / length, 1.f), left = 1 - done;
	// Three hops, each lower and shorter than the last.
	constexpr array LANDINGS{0.f, 0.5f, 0.8f, 1.f};
	size_t hop = done < LANDINGS[1] ? 0 : done < LANDINGS[2] ? 1 : 2;
	float part = (done - LANDINGS[hop]) / (LANDINGS[hop + 1] - LANDINGS[hop]);
	// The parabola peaks at 1 when `part` is 0.5, so the hops rise to 90, 31.5 and 9.
	float height = HIGH * (hop == 0 ? 1.f : hop == 1 ? 0.35f : 0.1f) * 4 * part * (1 - part);
	node->localPos = to + (from - to) * (left * left) + Vec3{0, height, 0};
	node->localEuler = lying + Vec3{TURNS * left * left, TURNS * 0.5f * left * left, 0};
	if(int(hop) > hops) {
		hops = int(hop);
		Audio::PlayEffect("dice_hit");
	}
	if(done < 1)
		return;
	// Cleared first, so that a listener can throw again at once.
	length = 0;
	landed.Call();
}

REFLECT(Die, Component) { FIELDS(landed); METHODS(Rest); }
}
