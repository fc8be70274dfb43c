/*
 * MarkOpenedSince puts this component on windows, MarkRewardsRead arms those that contain a
 * RequestButton, and OnFrame closes an armed window once none of its pressed buttons has a usable
 * namesake.
 */
#include "ClosesAfterRewards.h"

#include "client/View.h"
#include "client/ui/requests/RequestButton.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
void ClosesAfterRewards::MarkOpenedSince(double moment)
{
	for(Ref<Node> view : Popup::ViewsOpenedSince(moment))
		view->GetOrAdd<ClosesAfterRewards>();
}

void ClosesAfterRewards::MarkRewardsRead()
{
	if(Ref<Node> layer = Popup::Root()) {
		for(Ref<ClosesAfterRewards> window : layer->FindAll<ClosesAfterRewards>())
			window->areRewardsRead = bool(window->node->FindFirst<RequestButton>(WITH_HIDDEN));
	}
}

void ClosesAfterRewards::OnFrame()
{
	if(!areRewardsRead || HasRewardsLeft())
		return;
	if(Ref<WindowBase> window = node->Get<WindowBase>()) {
		// Cleared before the call, so that a window that takes several frames to close is told
		// once.
		areRewardsRead = false;
		window->CloseWindow();
	}
}

// Whether the window still has an active button named like one that the player has pressed.
bool ClosesAfterRewards::HasRewardsLeft() const
{
	// Hidden buttons count as pressed ones: of two namesakes, one pressed and hidden, the other
	// keeps the window open.
	for(Ref<RequestButton> pressed : node->FindAll<RequestButton>(WITH_HIDDEN)) {
		for(Ref<Button> button : node->FindAll<Button>()) {
			if(button->interactable && button->node->name == pressed->node->name)
				return true;
		}
	}
	return false;
}

REFLECT(ClosesAfterRewards, Component) {}
}
