/*
 * Keeps the looks of toggles and tabs in step with the selection. The toggle groups restyle all
 * their labels whenever one toggle changes. A UITagGroup listens to its tabs' buttons and passes a
 * change to each UITag, which hands it on to the triggers on its node.
 */
#include "TabGroups.h"

#include "client/View.h"

using namespace std;

namespace Rivu {
namespace {
	template <class F> void EachToggle(Ref<Node> group, F step)
	{
		for(Ref<Node> child : group->Children()) {
			if(Ref<Toggle> toggle = child->Get<Toggle>())
				step(toggle);
		}
	}

	// The callback is added before the switch, so the group already hears this first change.
	void SwitchOnEach(Ref<Node> group, const Callback<void(bool)> &changed)
	{
		EachToggle(group, [&](Ref<Toggle> toggle) {
			toggle->onChanged.AddOnce(changed);
			toggle->SetOn(true);
		});
	}
}

void UIToggleGroup::Refresh()
{
	SwitchOnEach(node, {this, &UIToggleGroup::OnChanged});
	// Called directly, too, so that the styles do not depend on a toggle having reported a change.
	ShowStyles();
}

void UIToggleGroup::ShowStyles()
{
	EachToggle(node, [this](Ref<Toggle> toggle) {
		Ref<Node> label = toggle->node->Find("Background/Text");
		Ref<LabelBase> text = label ? label->Get<LabelBase>() : nullptr;
		// Leaves only this toggle unstyled; the loop goes on with the next.
		if(!text)
			return;
		text->color = toggle->IsOn() ? select : normal;
		const int size = toggle->IsOn() ? selectFontSize : normalFontSize;
		// Set both sizes or neither: with 0 for normal and 30 for selected, a label keeps 30 once
		// it has been selected.
		if(size > 0)
			text->fontSize = float(size);
	});
}

void UIToggleGroupFnt::Refresh()
{
	SwitchOnEach(node, {this, &UIToggleGroupFnt::OnChanged});
	ShowStyles();
}

void UIToggleGroupFnt::ShowStyles()
{
	EachToggle(node, [this](Ref<Toggle> toggle) {
		for(Ref<Node> child : toggle->node->Children()) {
			if(Ref<LabelBase> text = child->Get<LabelBase>(); text && text->node->name == "Text")
				text->font = toggle->IsOn() ? select : normal;
		}
	});
}

REFLECT(UIToggleGroup, Component)
{
	FIELDS(normal, select, normalFontSize, selectFontSize);
	METHODS(Refresh);
}

REFLECT(UIToggleGroupFnt, Component)
{
	FIELDS(normal, select);
	METHODS(Refresh);
}
}

namespace AppWidgets {
void UITagTriggerSprite::Show(const Text &sprite)
{
	Target->sprite = sprite;
	// After the sprite is set, because the size is taken from it.
	Target->SetNativeSize();
}

void UITag::TriggerToggle()
{
	for(Ref<UITagTrigger> trigger : _triggerBhv)
		trigger->OnTriggerToggle();
}

void UITag::ResetToggle()
{
	for(Ref<UITagTrigger> trigger : _triggerBhv)
		trigger->OnResetToggle();
}

void UITagGroup::OnStart()
{
	if(Toggles.IsEmpty())
		Log::Error(node->name + " UITagGroup is empty.");
	// The index is captured by value, as the loop variable is gone when a tap comes. Each tab's
	// node needs a Button.
	for(int i = 0; i < Toggles.Size(); ++i)
		Toggles.At(i)->node->Get<Button>()->onClick.Add(Callback<void()>(this, [this, i] { OnTriggerToggle(i); }));
}

void UITagGroup::SetStartToggle(int index)
{
	// Noted so that a tap on the open tab does nothing. The other tabs are not reset, and the
	// index must lie within the list.
	_tagIndex = index;
	Toggles.At(index)->TriggerToggle();
}

void UITagGroup::OnTriggerToggle(int index)
{
	if(IsLock || index == _tagIndex)
		return;

	// Set before the event, so a listener that leads back here with the same index is stopped
	// above. The tabs change their look after the listener has run.
	_tagIndex = index;
	if(OnTagChange)
		OnTagChange(index);
	for(int i = 0; i < Toggles.Size(); ++i) {
		if(i == index)
			Toggles.At(i)->TriggerToggle();
		else
			Toggles.At(i)->ResetToggle();
	}
}

REFLECT(UITagTrigger, Component) {}
REFLECT(UITagTriggerSprite, UITagTrigger) { FIELDS(Target, DefaultSprite, SwapSprite); }
REFLECT(UITag, Component) {}
REFLECT(UITagGroup, Component) { FIELDS(Toggles, IsLock); }
}
