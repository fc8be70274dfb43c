/*
 * Gives a press of the back key to one action: the one whose owner lies highest. Components
 * register while they are enabled, and BackKey, a single node kept across scenes, picks among them
 * in OnFrame. BackButton turns the key into a press of its button.
 */
#include "BackKey.h"

#include "Input.h"
#include "Popup.h"
#include "RenderOrder.h"
#include "Touch.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	// Message boxes lie above all windows, windows above the screen, whatever the order of registration.
	int HeightOf(const Component &owner)
	{
		Ref<Canvas> canvas = owner.node->Get<Canvas>();
		if(canvas && canvas->sortingLayer == MESSAGE_BOX_LAYER)
			return 2;
		Ref<Node> windows = Popup::Root();
		for(Ref<Node> node = owner.node; windows && node; node = node->Parent())
			if(node == windows)
				return 1;
		return 0;
	}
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

void BackKey::RegisterBackKey(const Action &cback)
{
	auto &stack = Inst()->_callbacks;
	// Registering again keeps the old place in the order.
	if(ranges::find(stack, cback) == stack.end())
		stack.push_back(cback);
}

void BackKey::DelBackKey(const Action &cb) { erase(Inst()->_callbacks, cb); }

void BackKey::OnFrame()
{
	if(!Input::BackPressed())
		return;
	const Action *top = nullptr;
	int height = 0;
	for(const Action &action : _callbacks) {
		auto *owner = dynamic_cast<Component *>(action.Receiver());
		if(action.IsOrphan() || (owner && !owner->node->IsLive()))
			continue;
		// At equal height the later one wins, because of >=. A message box (2) still beats a
		// window (1) registered after it.
		if(int own = owner ? HeightOf(*owner) : 0; !top || own >= height) {
			top = &action;
			height = own;
		}
	}
	// A copy, since the action may change _callbacks while it runs.
	if(Action close = top ? *top : nullptr)
		close();
}

void BackButton::Press()
{
	Ref<Button> pressed = button ? button : node->Get<Button>();
	if(!pressed || !pressed->interactable)
		return;
	const Node &at = *pressed->node;
	// Measured from the pivot: pivot (0, 0) and size 100 x 40 give (50, 20). The button is pressed
	// only if a touch there would reach it and nothing that covers it.
	Vec2 middle = (Vec2{0.5f, 0.5f} - at.pivot) * at.Size();
	if(Touch::Clicked(Touch::ToScreen(at, middle)) == pressed->node)
		pressed->Press();
}

REFLECT(BackKey, Component) {}
REFLECT(BackButton, Component) { FIELDS(button); }
}
