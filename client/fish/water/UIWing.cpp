/*
 * Starts the opening on all skeletons found, and a clip on the first animator found.
 */
#include "UIWing.h"

#include "Skeleton.h"
#include "View.h"

namespace Rivu {
void UIWing::Loop()
{
	for(Ref<Skeleton> wing : node->FindAll<Skeleton>(true)) {
		wing->Set(0, "start", true);
		// Follows "start" on track 0.
		wing->Add(0, "standby", true);
	}
	if(Ref<Animator> show = node->FindFirst<Animator>(true))
		show->Play("Show2");
}

REFLECT(UIWing, Component) { METHODS(Loop); }
}
