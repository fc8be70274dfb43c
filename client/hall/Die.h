#pragma once

#include "Component.h"

namespace Rivu {
// A die that is thrown: it flies in, tumbles, hops, and comes to rest on a face. Beside the MeshRenderer of a cube that has
// the six faces in their order.
class Die : public Component {
public:
	// From there, in its parent; it lands where it stands now.
	void Throw(int face, Vec2 from, float seconds = 1.2f);
	void Rest(int face);
	void OnFrame() override;

	// When it lies still.
	Callbacks<> landed;

private:
	// How it lies with that face up, a little askew like a real one.
	static Vec3 Lying(int face);

	Vec3 from, to, lying;
	float time = 0, length = 0;
	int hops = 0;
};
}
