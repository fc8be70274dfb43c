#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Stretches particles, which are made for the design's size, over the actual screen.
class ParticleScreenAdapter : public Component {
public:
	void OnStart() override;
};

// Does the same for a plane that lies flat: its height is along the third axis.
class PlaneScreenAdapter : public Component {
public:
	void OnStart() override;
};
}
