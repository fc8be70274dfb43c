/*
 * Hands the world positions of two nodes to the first material of its node's renderer in each late
 * frame.
 */
#include "FishMask.h"

#include "client/View.h"
#include "engine/ui/Renderer.h"

namespace Rivu {
void FishMask::OnStart() { render = node->Get<Renderer>(); }

void FishMask::OnLateFrame()
{
	if(!target1 || !target2 || !render || render->Materials().empty())
		return;
	auto place = [this](Ref<Node> target) {
		Vec3 at = target->WorldPos();
		// Only x is divided by the node's scale, and a scale of 0 leaves it as it is.
		return Vec4{node->localScale.x ? at.x / node->localScale.x : at.x, at.y, at.z, 0};
	};
	Obj<Material> material = render->Materials().front();
	material->SetVector("_Position", place(target1));
	material->SetVector("_Position2", place(target2));
}

REFLECT(FishMask, Component) { FIELDS(target1, target2); }
}
