/*
 * Places shadow pictures beside their casters and switches the shadow pass of models. A scene's
 * light vector is shared through a static field, which each ShadowAdapt reads in every late frame,
 * so a new light takes effect without further calls.
 */
#include "Shadows.h"

#include "client/View.h"
#include "engine/ui/MeshRenderer.h"

using namespace std;

namespace Rivu {
void ShadowAdapt::OnLateFrame()
{
	if(!transCaster)
		return;
	const Vec4 &sign = shadowOffsetSign;
	// SetLight has doubled y: a light of (1, -1, 1, 1) with the default offset moves the shadow by
	// 0.5 in x and -1 in y.
	node->SetWorldPos(transCaster->WorldPos() + Vec3{shadowOffset.x * sign.x, shadowOffset.y * sign.y, 1});
	float scale = shadowOffset.z * sign.w;
	node->localScale = {scale, scale, scale};
}

void SetGlobalShadowOffset::OnCreate()
{
	// The shader gets the vector as the scene gives it, without the doubled y.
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

REFLECT(ShadowAdapt, Component) { FIELDS(transCaster, shadowOffset); }
REFLECT(SetGlobalShadowOffset, Component) { FIELDS(SceneShadowOffset); }
REFLECT(ShadowPassOnOff, Component) { FIELDS(useShadow); }
}
