#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A progress ring with a spark at its end.
class TaskProgress : public Component {
public:
	void Set(float fraction);
	// Progress is animated; a decrease shows at once.
	void MoveTo(float fraction);
	void OnFrame() override { SetParticlePosition(); }

	Ref<Image> fill;
	Ref<Node> spark;
	float radius = 30;

private:
	void SetParticlePosition();
};
}
