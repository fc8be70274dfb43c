#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Sways a model while its path turns it.
class SwimAnimation : public Component {
public:
	void OnFrame() override;

	// Degrees to either side.
	Vec3 swimAngle;
	// Cycles per second.
	Vec3 swimSpeed{1, 1, 1};
	// Values from 0 to 1 at equal intervals over one cycle.
	SharedList<float> swimCurve{0, 1, 0};

private:
	float CurveAt(double rounds) const;
};
}
