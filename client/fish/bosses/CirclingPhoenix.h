#pragma once

#include "engine/scene/Node.h"

namespace Rivu {
// The phoenix that flies around the counter of its show, with its sparks. Parts that a picture lacks are not missed.
class CirclingPhoenix {
public:
	// How long the phoenix is away, after a while.
	struct Absence {
		float waitSeconds, seconds;
	};

	CirclingPhoenix() = default;
	explicit CirclingPhoenix(Ref<Node> picture);

	Ref<Node> Picture() const { return picture; }
	void SetSparkRate(float perSecond);
	void RemoveSparks();
	// Hides the phoenix: another picture shows what it does. Then it hovers again.
	void Hide(Absence absence);
	// Takes the phoenix to the place where it is cheered next.
	void LandAt(Vec2 place);

private:
	Ref<Node> picture, bird;
	Ref<ParticleSystem> comboEffect;
};
}
