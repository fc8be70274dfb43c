/*
 * Turns nodes, either steadily in proportion to the time passed, or once at the start by random
 * whole degrees.
 */
#include "Rotation.h"

#include "client/View.h"
#include "engine/core/Random.h"
#include "engine/scene/Time.h"

namespace Rivu {
void EffectRotate::OnFrame()
{
	constexpr float TURNS_PER_SECOND = 60;
	// Scaling by the frame's time keeps the speed independent of the frame rate: a rotate.z of 2
	// makes 120 a second.
	if(!isPause && rotate != Vec3())
		node->Turn(rotate * (TURNS_PER_SECOND * Time::StepTime()));
}

void BulletRandomRotate::OnStart() { node->localEuler.z = float(Random::Range(0, 360)); }

REFLECT(EffectRotate, Component)
{
	FIELDS(rotate, isPause);
	METHODS(Pause, Resume);
}

REFLECT(BulletRandomRotate, Component) {}
}
