// Small things that effects and models at the table carry.
#pragma once

#include "Component.h"

namespace Rivu {
// Shows its material where two nodes are, wherever they go.
class FishMask : public Component {
public:
	void OnStart() override;
	void OnLateFrame() override;

	Ref<Node> target1, target2;

private:
	Ref<Renderer> render;
};

// Sways a model while its path turns it.
class SwimAnimation : public Component {
public:
	void OnFrame() override;

	// Degrees to either side, and rounds in a second.
	Vec3 swimAngle, swimSpeed{1, 1, 1};
	// From 0 to 1 and back, at equal distances over one round.
	List<float> swimCurve{0, 1, 0};

private:
	float CurveAt(double rounds) const;
};

// Shows wings from their beginning: they open, then beat.
class UIWing : public Component {
public:
	void Loop();
};

// Both stretch what was made for the design's screen over the one that is there.
class ParticleScreenAdapter : public Component {
public:
	void OnStart() override;
};
class PlaneScreenAdapter : public Component {
public:
	void OnStart() override;
};
}
