#pragma once

#include "engine/ui/Mask.h"

namespace Rivu {
// A mask that also clips the particles below it to its rectangle, if their material can.
class ParticleMask : public RectMask {
public:
	void OnStart() override { Measure(); }
	void OnRectChange() override { Measure(); }

	float minX = 0, minY = 0, maxX = 0, maxY = 0;

private:
	void Measure();
};
}
