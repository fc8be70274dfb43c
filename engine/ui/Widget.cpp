#include "Widget.h"

#include "Canvas.h"
#include "engine/render/Painter.h"

using namespace std;

namespace Engine {
bool Widget::IsInteractable() const
{
	if(!interactable || isPending || !IsEnabled() || !node->IsLive())
		return false;
	for(Ref<Node> n = node; n; n = n->Parent()) {
		if(Ref<CanvasGroup> group = n->Get<CanvasGroup>(); group && !group->interactable)
			return false;
	}
	return true;
}

// Enlarges the touch area to the width of a finger.
bool Widget::TakesTouches(Rect &box) const
{
	float least = interactable ? Touch::FingerWidth(Painter::Drawing()->Scale()) : 0;
	float x = max(0.f, least - box.Width()) / 2, y = max(0.f, least - box.Height()) / 2;
	box = {box.left - x, box.bottom - y, box.right + x, box.top + y};
	return true;
}

REFLECT(Widget, Component) { FIELDS(interactable); }
}
