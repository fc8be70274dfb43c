/*
 * Listens to every toggle right below the group's node and, at any change, styles all of them,
 * since one toggle gains the choice while another loses it. The owner calls Refresh once the
 * toggles exist, and again after adding some: only then do new ones get the listener.
 */
#include "ToggleGroups.h"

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

	void SwitchOnEach(Ref<Node> group, const Callback<void(bool)> &changed)
	{
		EachToggle(group, [&](Ref<Toggle> toggle) {
			// Added once, so that a repeated Refresh does not style the group several times per
			// change. It has to come before SetOn, whose change it hears.
			toggle->onChanged.AddOnce(changed);
			toggle->SetOn(true);
		});
	}
}

void UIToggleGroup::Refresh()
{
	SwitchOnEach(node, {this, &UIToggleGroup::OnChanged});
	// Styles the labels even if no toggle reported a change.
	ShowStyles();
}

void UIToggleGroup::ShowStyles()
{
	EachToggle(node, [this](Ref<Toggle> toggle) {
		Ref<Node> label = toggle->node->Find("Background/Text");
		Ref<LabelBase> text = label ? label->Get<LabelBase>() : nullptr;
		if(!text)
			return;
		text->color = toggle->IsOn() ? select : normal;
		const int size = toggle->IsOn() ? selectFontSize : normalFontSize;
		// With 24 for the chosen and 0 for the others, a label that was chosen once stays at 24.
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
			// Every label of that name gets the font, not just the first.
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
