/*
 * Collects the actions for the back key and runs one of them per press. OnFrame takes the action
 * on the highest layer whose owner is live, and among equals the one registered last. BackButton
 * registers its Press while it is enabled.
 */
#include "BackKey.h"

#include "Popup.h"
#include "client/View.h"
#include "client/rendering/SortingNode.h"
#include "engine/system/Input.h"
#include "engine/ui/Touch.h"

using namespace std;

namespace Rivu {
namespace {
	// The layers from the lowest to the topmost: the back key goes by them, whatever the order of registration.
	enum Layer { SCREEN, WINDOW, MESSAGE_BOX };

	Layer LayerOf(const Component &owner)
	{
		Ref<Canvas> canvas = owner.node->Get<Canvas>();
		if(canvas && canvas->sortingLayer == MESSAGE_BOX_LAYER)
			return MESSAGE_BOX;
		return IsPartOf(owner.node, Popup::Root()) ? WINDOW : SCREEN;
	}
}

void BackKey::RegisterBackKey(const Action &action)
{
	auto &stack = Inst()->_callbacks;
	// An owner that goes with its scene need not remove its action.
	erase_if(stack, [](const Action &old) { return old.IsReceiverDestroyed(); });
	// An action that is registered twice keeps its old place in the order.
	if(ranges::find(stack, action) == stack.end())
		stack.push_back(action);
}

void BackKey::DelBackKey(const Action &action) { erase(Inst()->_callbacks, action); }

void BackKey::OnFrame()
{
	if(!Input::WasBackPressed())
		return;

	Action topAction;
	Layer topLayer = SCREEN;
	for(const Action &action : _callbacks) {
		auto *owner = dynamic_cast<Component *>(action.Receiver());
		if(action.IsReceiverDestroyed() || (owner && !owner->node->IsLive()))
			continue;
		const Layer layer = owner ? LayerOf(*owner) : SCREEN;
		// Equal layers pass too, so a later window wins over an earlier one, while a screen's
		// action never replaces a window's.
		if(layer >= topLayer) {
			topAction = action;
			topLayer = layer;
		}
	}

	// Called after the loop, as the action may add or remove entries of the list.
	if(topAction)
		topAction();
}

Ref<BackKey> BackKey::Inst()
{
	if(!_inst) {
		Ref<Node> holder = NewNode("BackKey");
		KeepAcrossScenes(holder);
		_inst = holder->Add<BackKey>();
	}
	return _inst;
}

void BackButton::Press()
{
	Ref<Button> pressed = button ? button : node->Get<Button>();
	if(!pressed || !pressed->interactable)
		return;
	const Node &area = *pressed->node;
	// Measured from the pivot: a button of 200 by 80 with its pivot at (0, 0) has its middle at
	// (100, 40).
	Vec2 middle = (Vec2{0.5f, 0.5f} - area.pivot) * area.WholeSize();
	// When something covers the button, the press has no effect, and OnFrame tries no lower
	// action.
	if(Touch::ClickTargetAt(Touch::ToScreen(area, middle)) == pressed->node)
		pressed->Press();
}

REFLECT(BackKey, Component) {}
REFLECT(BackButton, Component) { FIELDS(button); }
}
