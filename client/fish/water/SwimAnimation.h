#pragma once

#include "Component.h"

namespace Rivu {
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
}
