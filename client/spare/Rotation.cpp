#include "Rotation.h"

#include "client/View.h"
#include "engine/core/Random.h"

namespace Rivu {
void EffectRotate::OnFrame()
{
	if(!isPause && rotate != Vec3())
		node->Turn(rotate);
}

void BulletRandomRotate::OnStart() { node->localEuler.z = float(Random::Range(0, 360)); }

REFLECT(EffectRotate, Component)
{
	FIELDS(rotate, isPause);
	METHODS(Pause, Resume);
}

REFLECT(BulletRandomRotate, Component) {}
}
