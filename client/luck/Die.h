#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A thrown die: it flies in, tumbles, hops, and comes to rest on a face. The template `die` contains a cube
// that turns, with its six faces in order, and a shadow that stays on the ground.
class Die : public Component {
public:
	void OnCreate() override;
	// Starts at `start`, in the parent's coordinates, and lands at the die's current position.
	void Throw(int thrownFace, Vec2 start, float seconds = 1.2f);
	void ShowFace(int shownFace);
	void OnFrame() override;

	Callbacks<> landed;
	// Without a separate cube, the node itself turns and has no shadow.
	Ref<Node> cube, shadow;
	// The face that the die shows at first.
	int face = 1;
	// The rotation at rest in degrees: a little crooked, for a natural look.
	float restAngle = 0;

private:
	static Vec3 RotationFor(int shownFace);

	bool HasCube() const { return cube != node; }
	bool HasShadow() const { return shadow && shadow != node; }
	void Fly();
	void SetRotation(Vec3 angles);
	void SetHeight(float height);

	struct Flight {
		Vec3 from, to, endRotation;
		// Seconds that the whole flight takes.
		float seconds = 0;
		// Seconds that the die has flown.
		float flownSeconds = 0;
		// How often the die has touched the ground.
		size_t hops = 0;
	};

	// None while the die lies on a face.
	std::optional<Flight> flight;
	// The shadow's place and opacity below a die at rest.
	Vec3 ground;
	float shadowAlpha = 0;
};
}
