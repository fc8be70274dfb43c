#pragma once

#include "Component.h"

namespace Rivu {
// A thrown die: it flies in, tumbles, hops, and comes to rest on a face. The template `die` contains a cube
// that turns, with its six faces in order, and a shadow that stays on the ground.
class Die : public Component {
public:
	void OnCreate() override;
	// Starts at `from`, in the parent's coordinates, and lands at the die's present position.
	void Throw(int face, Vec2 from, float seconds = 1.2f);
	void ShowFace(int face);
	void OnFrame() override;

	Callbacks<> landed;
	// Without a separate cube, the node itself turns and has no shadow.
	Ref<Node> cube, shadow;
	// The first face, and a slight rotation for a natural look.
	int face = 1;
	float askew = 0;

private:
	// The rotation that shows this face.
	static Vec3 RotationFor(int face);
	bool IsFlying() const { return duration > 0; }
	bool HasCube() const { return cube != node; }
	bool HasShadow() const { return shadow && shadow != node; }
	void SetRotation(Vec3 angles);
	void SetHeight(float height);

	Vec3 from, to, endRotation, ground;
	// The seconds since the throw, and those of the whole flight; the latter are 0 while the die lies still.
	float time = 0, duration = 0;
	float shadowAlpha = 0;
	int hops = 0;
};
}
