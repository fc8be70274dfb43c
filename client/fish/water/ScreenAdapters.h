#pragma once

#include "Component.h"

namespace Rivu {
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
