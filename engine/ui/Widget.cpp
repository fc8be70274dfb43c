/*
 * Decides whether a control reacts, and how far its touch area reaches beyond what is drawn.
 */
#include "Widget.h"

#include "Canvas.h"
#include "engine/render/ScenePainter.h"

using namespace std;

namespace Engine {
bool Widget::IsInteractable() const
{
	if(!interactable || isPending || !IsEnabled() || !node->IsLive())
		return false;
	// Starts at the control's own node, so a group beside the control can lock it, too.
	for(Ref<Node> n = node; n; n = n->Parent()) {
		if(Ref<CanvasGroup> group = n->Get<CanvasGroup>(); group && !group->interactable)
			return false;
	}
	return true;
}

Rect Widget::TouchBox(const Rect &box) const
{
	const float least = interactable ? Touch::FingerWidth(ScenePainter::Drawing()->Scale()) : 0;
	// A box 20 wide with a finger width of 50 gets 15 more on both sides.
	const float x = max(0.f, least - box.Width()) / 2, y = max(0.f, least - box.Height()) / 2;
	return {box.left - x, box.bottom - y, box.right + x, box.top + y};
}

REFLECT(Widget, Component) { FIELDS(interactable); }
}
