#pragma once

#include "Component.h"

namespace Rivu {
// A thrown die: it flies in, tumbles, hops, and comes to rest on a face. The template `die` contains a cube
// that turns, with its six faces in order, and a shadow that stays on the ground.
class Die : public Component {
public:
	void OnCreate() override;
	// Starts at `start`, in the parent's coordinates, and lands at the die's present position.
	void Throw(int thrownFace, Vec2 start, float seconds = 1.2f);
	void ShowFace(int shownFace);
	void OnFrame() override;

	Callbacks<> landed;
	// Without a separate cube, the node itself turns and has no shadow.
	Ref<Node> cube, shadow;
	// The first face, and a slight rotation for a natural look.
	int face = 1;
	float askew = 0;

private:
	// The rotation that shows this face.
	static Vec3 RotationFor(int shownFace);

	bool HasCube() const { return cube != node; }
	bool HasShadow() const { return shadow && shadow != node; }
	void Fly();
	void SetRotation(Vec3 angles);
	void SetHeight(float height);

	Vec3 from, to, endRotation, ground;
	bool isFlying = false;
	// How long the die has flown, and how long the whole flight takes.
	float flownSeconds = 0, flightSeconds = 0;
	float shadowAlpha = 0;
	int hops = 0;
};
}
