#include "BackKey.h"

#include "Input.h"
#include "RenderOrder.h"
#include "Touch.h"
#include "View.h"

using namespace std;

namespace Rivu {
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
	if(ranges::find(stack, cback) == stack.end())
		stack.push_back(cback);
}

void BackKey::DelBackKey(const Action &cb) { erase(Inst()->_callbacks, cb); }

void BackKey::OnFrame()
{
	if(!Input::BackPressed())
		return;
	// Message boxes lie above all other windows, also above those that opened after them.
	const Action *top = nullptr;
	bool isBox = false;
	for(const Action &action : _callbacks) {
		auto *owner = dynamic_cast<Component *>(action.Receiver());
		if(action.IsOrphan() || (owner && !owner->node->IsLive()))
			continue;
		Ref<Canvas> canvas = owner ? owner->node->Get<Canvas>() : nullptr;
		bool isThisBox = canvas && canvas->sortingLayer == MESSAGE_BOX_LAYER;
		if(isThisBox || !isBox) {
			top = &action;
			isBox = isThisBox;
		}
	}
	if(Action close = top ? *top : nullptr)
		close();
}

void BackButton::Press()
{
	Ref<Button> pressed = button ? button : node->Get<Button>();
	if(!pressed || !pressed->interactable)
		return;
	const Node &at = *pressed->node;
	Vec2 middle = (Vec2{0.5f, 0.5f} - at.pivot) * at.Size();
	if(Touch::Clicked(Touch::ToScreen(at, middle)) == pressed->node)
		pressed->Press();
}

REFLECT(BackKey, Component) {}
REFLECT(BackButton, Component) { FIELDS(button); }
}
