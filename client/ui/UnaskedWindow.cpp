/*
 * Closes a marked window by itself once its rewards are read and nothing like them is left to
 * take. MarkOpenedSince marks the windows, MarkRewardsRead arms them, and OnFrame waits for the
 * last button.
 */
#include "UnaskedWindow.h"

#include "Popup.h"
#include "RequestButton.h"
#include "WindowBase.h"
#include "client/View.h"

namespace Rivu {
void UnaskedWindow::MarkOpenedSince(double moment)
{
	for(Ref<Node> view : Popup::ViewsOpenedSince(moment))
		view->GetOrAdd<UnaskedWindow>();
}

void UnaskedWindow::MarkRewardsRead()
{
	if(Ref<Node> layer = Popup::Root()) {
		// A RequestButton shows that something was requested from this window. Hidden ones count,
		// as a button may vanish after its press.
		for(Ref<UnaskedWindow> window : layer->FindAll<UnaskedWindow>())
			window->areRewardsRead = bool(window->node->FindFirst<RequestButton>(WITH_HIDDEN));
	}
}

void UnaskedWindow::OnFrame()
{
	if(!areRewardsRead || HasMoreRewards())
		return;
	if(Ref<WindowBase> window = node->Get<WindowBase>()) {
		// Cleared first, so the window is asked to close only once.
		areRewardsRead = false;
		window->CloseWindow();
	}
}

// Whether the window still has an active button named like one that the player has pressed.
bool UnaskedWindow::HasMoreRewards() const
{
	for(Ref<RequestButton> pressed : node->FindAll<RequestButton>(WITH_HIDDEN)) {
		for(Ref<Button> button : node->FindAll<Button>()) {
			if(button->interactable && button->node->name == pressed->node->name)
				return true;
		}
	}
	return false;
}

REFLECT(UnaskedWindow, Component) {}
}
