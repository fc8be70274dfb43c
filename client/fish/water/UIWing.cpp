#include "UIWing.h"

#include "Skeleton.h"
#include "View.h"

namespace Rivu {
void UIWing::Loop()
{
	for(Ref<Skeleton> wing : node->All<Skeleton>(true)) {
		wing->Set(0, "start", true);
		wing->Add(0, "standby", true);
	}
	if(Ref<Animator> show = node->First<Animator>(true))
		show->Play("Show2");
}

REFLECT(UIWing, Component) { METHODS(Loop); }
}
