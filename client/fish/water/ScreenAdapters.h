#pragma once

#include "Component.h"

namespace Rivu {
// Both stretch content of the design's size to the actual screen.
class ParticleScreenAdapter : public Component {
public:
	void OnStart() override;
};

class PlaneScreenAdapter : public Component {
public:
	void OnStart() override;
};
}
