/*
 * Switches between tabs. A tap on a tab's button reaches UITagGroup with its index, the group
 * tells every UITag whether it is open, and each tab passes that on to the triggers found on its
 * node, which change the pictures.
 */
#include "Tabs.h"

#include "client/View.h"

using namespace std;

namespace AppWidgets {
void UITagTriggerSprite::Show(const Text &sprite)
{
	Target->sprite = sprite;
	// The size depends on the picture, so it is set after the change.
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
	// Each button keeps its own copy of the index.
	for(int i = 0; i < Toggles.Size(); ++i)
		Toggles.At(i)->node->Get<Button>()->onClick.Add(Callback<void()>(this, [this, i] { OnTriggerToggle(i); }));
}

void UITagGroup::SetStartToggle(int index)
{
	// Only the given tab is told; the others keep the look they have.
	_tagIndex = index;
	Toggles.At(index)->TriggerToggle();
}

void UITagGroup::OnTriggerToggle(int index)
{
	// The index starts at 0, so without SetStartToggle the first tab counts as open and a tap on
	// it does nothing.
	if(IsLock || index == _tagIndex)
		return;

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
