/*
 * Shows one tab from a copy of its content and reports presses by an event. A press changes
 * nothing here: the selection shows when the listener calls SetData again.
 */
#include "SideTab.h"

#include "client/View.h"

using namespace std;

namespace Rivu {
void SideTab::SetData(const Content &newContent)
{
	content = newContent;
	nameOff->text = nameOn->text = content.name;
	off->SetActive(!content.isSelected);
	on->SetActive(content.isSelected);
	// An open tab needs no dot, as the player already sees its page.
	dot->SetActive(content.hasRedDot && !content.isSelected);
}

void SideTab::OnClickItem() { EventCenter::Trigger(event, {content.id, !content.isSelected}); }

// Hides the red dot where the edge of the list would cut it.
void SideTab::OnFrame()
{
	constexpr float DOT_RADIUS = 9;
	Ref<ScrollView> list = dot->IsActive() ? node->FindAbove<ScrollView>() : nullptr;
	if(!list)
		return;
	const float distance = abs(list->node->ToLocal(dot->WorldPos()).y);
	// In a list 400 high the dot shows up to 191 from the middle. Only its opacity changes: an
	// inactive dot would be skipped above and never come back.
	dot->Get<Image>()->color.a = distance < list->node->WholeSize().y / 2 - DOT_RADIUS ? 1.f : 0.f;
}

REFLECT(SideTab, Component)
{
	FIELDS(event, nameOff, nameOn, off, on, dot);
	METHODS(OnClickItem);
}
}
