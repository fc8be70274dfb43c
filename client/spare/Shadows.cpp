#include "Shadows.h"

#include "client/View.h"
#include "engine/anim/Particles.h"
#include "engine/anim/Trail.h"
#include "engine/ui/MeshRenderer.h"

using namespace std;

namespace Rivu {
void ShadowAdapt::OnLateFrame()
{
	if(!transCaster)
		return;
	const Vec4 &sign = shadowOffsetSign;
	node->SetWorldPos(transCaster->WorldPos() + Vec3{shadowOffset.x * sign.x, shadowOffset.y * sign.y, 1});
	float scale = shadowOffset.z * sign.w;
	node->localScale = {scale, scale, scale};
}

void SetGlobalShadowOffset::OnCreate()
{
	ShaderGlobals::SetVector("_ShadowOffsetSign", SceneShadowOffset);
	ShadowAdapt::SetLight(SceneShadowOffset);
}

void ShadowPassOnOff::OnStart()
{
	if(Ref<SkinnedRenderer> renderer = node->Get<SkinnedRenderer>()) {
		for(const Obj<Material> &material : renderer->Materials()) {
			if(material)
				material->SetPass("Always", useShadow);
		}
	}
}

void ParticleMask::Measure()
{
	const Rect area = node->WorldRect();
	minX = area.left;
	minY = area.bottom;
	maxX = area.right;
	maxY = area.top;

	for(Ref<ParticleSystem> particles : node->FindAll<ParticleSystem>()) {
		Obj<Material> material = &Class::Of(*particles) == &ClassOf<ParticleSystem>() ? particles->Materials().at(0) : nullptr;
		if(material && material->Name() == "Mobile/Particles/Additive Mask") {
			for(auto [name, value] : {pair{"_MinX", minX}, {"_MinY", minY}, {"_MaxX", maxX}, {"_MaxY", maxY}})
				material->SetFloat(name, value);
		}
	}
}

void TrailEffectClear::OnCreate() { _trailRender = node->Get<Trail>(); }

void TrailEffectClear::Clear()
{
	if(_trailRender)
		_trailRender->Clear();
}

REFLECT(ShadowAdapt, Component) { FIELDS(transCaster, shadowOffset); }
REFLECT(SetGlobalShadowOffset, Component) { FIELDS(SceneShadowOffset); }
REFLECT(ShadowPassOnOff, Component) { FIELDS(useShadow); }
REFLECT(ParticleMask, RectMask) {}
REFLECT(TrailEffectClear, Component) {}
}
