/*
 * Restarts the skeletons of the wings, hidden ones included, and the first Animator below the node
 * if there is one.
 */
#include "UIWing.h"

#include "client/View.h"
#include "engine/anim/Skeleton.h"

namespace Rivu {
void UIWing::Loop()
{
	for(Ref<Skeleton> wing : node->FindAll<Skeleton>(WITH_HIDDEN)) {
		wing->Play("start", Skeleton::LOOP);
		wing->PlayNext("standby", Skeleton::LOOP);
	}
	if(Ref<Animator> show = node->FindFirst<Animator>(WITH_HIDDEN))
		show->Play("Show2");
}

REFLECT(UIWing, Component) { METHODS(Loop); }
}
