#include "Widget.h"

#include "Canvas.h"

namespace Engine {
bool Widget::IsInteractable() const
{
	if(!interactable || isPending || !IsEnabled() || !node->IsLive())
		return false;
	for(Ref<Node> n = node; n; n = n->Parent())
		if(Ref<CanvasGroup> group = n->Get<CanvasGroup>(); group && !group->interactable)
			return false;
	return true;
}

REFLECT(Widget, Component) { FIELDS(interactable); }
}
