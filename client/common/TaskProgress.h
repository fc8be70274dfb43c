// A ring that fills with a task, and the spark that runs at its end.
#pragma once

#include "Component.h"

namespace Rivu {
class TaskProgress : public Component {
public:
	void Set(float part);
	// Upwards it can be followed; back it goes at once.
	void MoveTo(float part);
	void OnFrame() override { SetParticlePosition(); }

	Ref<Image> fill;
	Ref<Node> spark;
	float radius = 30;

private:
	void SetParticlePosition();
};
}
