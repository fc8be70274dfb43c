#pragma once

#include "client/core/Owned.h"
#include "engine/ui/Mask.h"

namespace Rivu {
// A mask that also clips the particles below it to its rectangle, if their material can.
class ParticleMask : public RectMask {
public:
	void OnStart() override { Measure(); }
	void OnRectChange() override { Measure(); }

	Owned<float, ParticleMask> minX, minY, maxX, maxY;

private:
	void Measure();
};
}
