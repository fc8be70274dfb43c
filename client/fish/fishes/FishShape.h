#pragma once

#include "engine/render/Painter.h"

namespace Rivu {
// The picture of a fish, and how its body moves.
struct FishLook {
	Text sprite;
	// The picture while the fish is hurt, of the same size; none for creatures that keep their face.
	Text hurtSprite;
	// Edge length of the picture in table units.
	float size = 0.5f;
	// Whether the head is on top and the arms trail below, as a jellyfish's do.
	bool hangs = false;
	// How far over its place on the way it is drawn, with all that is attached to it: a cloud below it needs room, too, and high wings.
	float lift = 0;
	// Beats of the tail per second.
	float pace = 1.5f;
	// How many bends the body has at once.
	float bends = 0.6f;
	// The vertical swing of the tail, relative to the fish's size.
	float wave = 0.03f;
	// The tail's swing towards the viewer, in degrees.
	float sweep = 45;
	// How much the body contracts with each beat.
	float pulse = 0;
	// How far the fish rocks, in degrees.
	float rock = 0;
	// How far its legs swing along the body, for those that run.
	float stride = 0;
};

// The bent body of a fish.
//
// The picture is stretched along a spine that is bent anew in each frame. Fish and whales lie along it with their heads to
// the left, and beat with their tails; hanging creatures have their heads on top and trail their arms.
class FishShape {
public:
	// A step of the fish on its path.
	struct Step {
		Vec2 at;
		// How far the picture is turned on the screen, in degrees.
		float turn;
		float seconds;
		// A dying fish swims no further curves.
		bool isDying;
	};

	explicit FishShape(const FishLook &look) : look(look) {}

	void Beat(float beats) { tailBeats += beats; }
	// Beats of the tail so far.
	float Beats() const { return tailBeats; }
	// Rolls the body over when the fish turns around, and follows the curve of its path.
	void Follow(const Step &step);
	void Bend(float scale, bool isTurned);
	// The body has no shape until it is bent again.
	void Clear() { corners.clear(); }
	bool IsBent() const { return !corners.empty(); }

	// The picture's edges from head to tail; the colour is the light that falls there.
	const std::vector<Painter::Corner> &Corners() const { return corners; }
	// Where the body is drawn, from its place on the way: above it on the screen, however the fish turns.
	Vec2 Lift() const;
	// The scale of what is attached to the body: it turns over with it.
	Vec2 Facing() const;
	// Distance from a point to the body; 0 on the body.
	float DistanceTo(Vec2 point) const;
	// The rectangle that the body fills when it is turned by so many degrees. Points go from the middle of the fish. Before it is bent,
	// that of its picture.
	struct Bounds {
		Vec2 least, most;
	};

	Bounds BoundsAt(float turn) const;

private:
	// A place of the bent spine, in parts of the fish's length.
	struct Joint {
		// How much of the way from the head to the tail lies before it, from 0 to 1.
		float fromHead;
		// Where it lies along the fish, from the middle, and how much closer to the viewer than the head.
		float x, nearness;
		// By how many radians the body turns to the viewer there.
		float yaw;
	};

	// A cut through the picture at a joint of the body.
	struct Section {
		// In parts of the picture's size.
		Vec2 top, bottom;
		// The light that falls on this place.
		float light = 1;
	};

	// The picture's height in parts of its length.
	float HeightToLength() const;
	// The swing of the tail's beat at that part of the way to the tail, from -1 to 1.
	float SwingAt(float fromHead) const;
	Section HangingSection(const Joint &joint) const;
	Section SwimmingSection(const Joint &joint) const;

	const FishLook &look;
	std::vector<Painter::Corner> corners;
	// As HeightToLength; 0 until the picture is loaded.
	float heightToLength = 0;
	float tailBeats = 0;
	// 1 when the picture is upright, -1 when it is mirrored; in between the fish rolls over. None before its first step.
	std::optional<float> roll;
	// 1 when the fish looks ahead. After turning around it grows from -1 to 1.
	float ahead = 1;
	// The path's curvature where the fish is.
	float pathBend = 0;
	Vec2 lastPos;
	float lastTurn = 0;
};
}
