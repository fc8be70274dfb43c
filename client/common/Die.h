#pragma once

#include "Component.h"

namespace Rivu {
// A die that is thrown: it flies in, tumbles, hops, and comes to rest on a face. The piece `die` is one: what turns is a cube
// that has the six faces in their order, and its shadow stays on the ground.
class Die : public Component {
public:
	void OnCreate() override;
	// From there, in its parent; it lands where it stands now.
	void Throw(int face, Vec2 from, float seconds = 1.2f);
	void Rest(int face);
	void OnFrame() override;

	// When it lies still.
	Callbacks<> landed;
	// By itself it is its own cube, and throws no shadow.
	Ref<Node> cube, shadow;
	// How it lies at first; a little askew, like a real one.
	int face = 1;
	float askew = 0;

private:
	// How it lies with that face up.
	static Vec3 Lying(int face);
	void Turn(Vec3 by);
	void Lift(float height);

	Vec3 from, to, lying, ground;
	float time = 0, length = 0, dark = 0;
	int hops = 0;
};
}
