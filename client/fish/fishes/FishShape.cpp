#include "FishShape.h"

#include "Silhouette.h"
#include "engine/render/Sprites.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float FULL_CIRCLE = 2 * numbers::pi_v<float>;

	// A fish that turns over is never seen from its edge, where its picture would be a sliver: it narrows to this part of its width, and
	// flips there.
	float Squeezed(float turned)
	{
		constexpr float MIN_WIDTH = 0.9f;
		return copysign(lerp(MIN_WIDTH, 1.f, abs(turned)), turned);
	}
}

void FishShape::Follow(const Step &step)
{
	constexpr float ROLL_SPEED = 14, BEND_SPEED = 4;
	// Who swims straight up or down leans to either side, and keeps its belly where it is.
	constexpr float MAX_LEAN = 6;
	const float uprightUpTo = roll ? 90 + copysign(MAX_LEAN, *roll) : 90;
	const float upright = abs(NormalAngle(step.turn)) <= uprightUpTo ? 1.f : -1.f;
	const float turned = NormalAngle(step.turn - lastTurn);
	// A fish that never tilts turns around at once, without rolling over.
	const bool isTurnedBack = roll && abs(turned) > 90;
	if(isTurnedBack)
		ahead = -ahead;
	ahead = min(ahead + step.seconds * ROLL_SPEED, 1.f);
	roll = roll && !isTurnedBack ? clamp(*roll + upright * step.seconds * ROLL_SPEED, -1.f, 1.f) : upright;

	const bool swimsOn = !step.isDying && !look.hangs && !isTurnedBack;
	if(float distance = (step.at - lastPos).Length(); distance > 0.0001f && swimsOn) {
		const float curvature = clamp(turned * RADIANS / distance, -1.f, 1.f);
		pathBend += (curvature - pathBend) * min(step.seconds * BEND_SPEED, 1.f);
	}
	lastPos = step.at;
	lastTurn = step.turn;
}

void FishShape::Bend(float scale, bool isTurned)
{
	constexpr float SECTIONS_PER_UNIT = 14;
	constexpr int MIN_SECTIONS = 6, MAX_SECTIONS = 18;

	// Keeps the picture's aspect ratio.
	if(!heightToLength)
		heightToLength = HeightToLength();

	const int count = clamp(int(look.size * SECTIONS_PER_UNIT), MIN_SECTIONS, MAX_SECTIONS);
	const float step = 1.f / float(count);
	const float length = look.size * scale;
	const float tilt = look.rock * sin(tailBeats * FULL_CIRCLE * 0.5f);
	const float turn = look.hangs && isTurned ? tilt + 180 : tilt;
	const Vec2 lifted = Lift();
	auto placed = [&](Vec2 edge) { return Vec2{edge.x, edge.y * heightToLength}.Rotated(turn) * length + lifted; };
	float x = -0.5f, nearness = 0;

	corners.clear();
	for(int i = 0; i <= count; ++i) {
		const float fromHead = float(i) * step;
		// The tail moves most.
		const float yaw = look.sweep * RADIANS * (fromHead * fromHead) * SwingAt(fromHead);
		const Joint joint{.fromHead = fromHead, .x = x, .nearness = nearness, .yaw = yaw};
		const Section section = look.hangs ? HangingSection(joint) : SwimmingSection(joint);
		const Vec2 top = placed(section.top);
		const Vec2 bottom = placed(section.bottom);
		const Color shade{section.light, section.light, section.light, 1};

		// A hanging fish stands upright in its picture.
		const Vec2 bottomInPicture = look.hangs ? Vec2{1, fromHead} : Vec2{fromHead, 1};
		const Vec2 topInPicture = look.hangs ? Vec2{0, fromHead} : Vec2{fromHead, 0};
		corners.push_back({bottom.x, bottom.y, bottomInPicture.x, bottomInPicture.y, shade});
		corners.push_back({top.x, top.y, topInPicture.x, topInPicture.y, shade});

		x += step * cos(yaw);
		nearness += step * sin(yaw);
	}
}

Vec2 FishShape::Facing() const { return {Squeezed(ahead), Squeezed(roll.value_or(1.f))}; }

Vec2 FishShape::Lift() const { return Vec2{0, look.lift}.Rotated(-lastTurn); }

float FishShape::DistanceTo(Vec2 point) const
{
	auto at = [this](size_t i) { return Vec2{corners[i].x, corners[i].y}; };
	// How far along the segment the point lies: 0 at its start, 1 at its end.
	auto along = [](Vec2 offset, Vec2 segment) {
		return (offset.x * segment.x + offset.y * segment.y) / max(segment.x * segment.x + segment.y * segment.y, 1e-6f);
	};

	float gap = numeric_limits<float>::max();
	float distance = gap;
	// Finds the segment of the body next to the point, and maps the point back to the flat picture.
	for(size_t i = 0; i + 3 < corners.size(); i += 2) {
		const Vec2 from = (at(i) + at(i + 1)) * 0.5f;
		const Vec2 segment = (at(i + 2) + at(i + 3)) * 0.5f - from;
		const float fraction = along(point - from, segment);
		const float beside = abs(fraction - clamp(fraction, 0.f, 1.f)) * segment.Length();
		if(beside >= gap)
			continue;

		gap = beside;
		const Vec2 low = at(i) + (at(i + 2) - at(i)) * fraction;
		const Vec2 high = at(i + 1) + (at(i + 3) - at(i + 1)) * fraction;
		const float across = along(point - low, high - low);

		auto mixed = [&](float Painter::Corner::*value) {
			const float lower = corners[i].*value + (corners[i + 2].*value - corners[i].*value) * fraction;
			const float upper = corners[i + 1].*value + (corners[i + 3].*value - corners[i + 1].*value) * fraction;
			return lower + (upper - lower) * across;
		};
		distance = Silhouette::ForSprite(look.sprite).Distance({mixed(&Painter::Corner::u), mixed(&Painter::Corner::v)}) * look.size;
	}

	return distance;
}

FishShape::Bounds FishShape::BoundsAt(float turn) const
{
	constexpr int STEPS_ACROSS = 16;
	if(!IsBent()) {
		const Vec2 half = Vec2{1, HeightToLength()} * look.size * 0.5f;
		return {half * -1, half};
	}

	const Silhouette &picture = Silhouette::ForSprite(look.sprite);
	Bounds bounds{{INFINITY, INFINITY}, {-INFINITY, -INFINITY}};
	for(size_t i = 0; i + 1 < corners.size(); i += 2) {
		const Painter::Corner &low = corners[i], &high = corners[i + 1];
		for(int step = 0; step <= STEPS_ACROSS; ++step) {
			const float across = float(step) / STEPS_ACROSS;
			if(picture.Distance({lerp(low.u, high.u, across), lerp(low.v, high.v, across)}) > 0)
				continue;
			const Vec2 at = Vec2{lerp(low.x, high.x, across), lerp(low.y, high.y, across)}.Rotated(turn);
			bounds.least = {min(bounds.least.x, at.x), min(bounds.least.y, at.y)};
			bounds.most = {max(bounds.most.x, at.x), max(bounds.most.y, at.y)};
		}
	}
	return bounds.least.x > bounds.most.x ? Bounds{} : bounds;
}

float FishShape::HeightToLength() const
{
	const Sprite *picture = Sprites::Find(look.sprite);
	return picture ? picture->size.y / picture->size.x : 0;
}

float FishShape::SwingAt(float fromHead) const { return sin((tailBeats - look.bends * fromHead) * FULL_CIRCLE); }

FishShape::Section FishShape::HangingSection(const Joint &joint) const
{
	// How much the head takes part in each contraction.
	constexpr float HEAD_PULSE = 0.3f;
	const float breath = look.pulse * sin(tailBeats * FULL_CIRCLE);
	const float half = 0.5f * (1 + breath * (HEAD_PULSE + joint.fromHead));
	const float side = look.wave * (joint.fromHead * joint.fromHead) * SwingAt(joint.fromHead);
	const float y = 0.5f - joint.fromHead * (1 - breath * 0.5f);
	return {.top = {side - half, y}, .bottom = {side + half, y}};
}

FishShape::Section FishShape::SwimmingSection(const Joint &joint) const
{
	// Large fish are too stiff for the narrowest turns.
	constexpr float MAX_CURVE = 0.18f;
	// The point of the body that a curve does not move, as `fromHead` squared.
	constexpr float CURVE_PIVOT = 0.25f;
	constexpr float MAX_SHADE = 0.22f;

	// The tail moves most.
	const float tail = joint.fromHead * joint.fromHead;
	const float curve = clamp(0.5f * pathBend * look.size, -MAX_CURVE, MAX_CURVE);
	const float side = look.wave * tail * SwingAt(joint.fromHead) + curve * (tail - CURVE_PIVOT);
	const float half = 0.5f * Squeezed(roll.value_or(1.f)) * (1 + joint.nearness * 0.5f);
	// Two steps for each beat of the tail. The fore legs swing against the hind legs.
	const float legs = joint.x + look.stride * sin((2 * tailBeats - joint.fromHead) * FULL_CIRCLE);
	const float facing = Squeezed(ahead);

	return {
		.top = {joint.x * facing, side + half},
		.bottom = {legs * facing, side - half},
		.light = 1 - MAX_SHADE * max(sin(joint.yaw), 0.f),
	};
}
}
