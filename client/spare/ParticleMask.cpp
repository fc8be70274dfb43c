/*
 * Copies the mask's world rectangle to the particle materials below it, at start and whenever the
 * rectangle changes.
 */
#include "ParticleMask.h"

#include "client/View.h"
#include "engine/anim/ParticleSystem.h"

using namespace std;

namespace Rivu {
void ParticleMask::Measure()
{
	const Rect area = node->WorldRect();
	minX = area.left;
	minY = area.bottom;
	maxX = area.right;
	maxY = area.top;

	for(Ref<ParticleSystem> particles : node->FindAll<ParticleSystem>()) {
		// Compares the exact class: an object of a derived class gets no material here and is
		// skipped.
		Obj<Material> material = &Class::Of(*particles) == &ClassOf<ParticleSystem>() ? particles->Materials().at(0) : nullptr;
		if(material && material->Name() == "Mobile/Particles/Additive Mask") {
			for(auto [name, value] : {pair{"_MinX", minX}, {"_MinY", minY}, {"_MaxX", maxX}, {"_MaxY", maxY}})
				material->SetFloat(name, value);
		}
	}
}

REFLECT(ParticleMask, RectMask) {}
}
