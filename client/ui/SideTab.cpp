/*
 * Shows a tab as selected or not and raises its event when pressed. A press changes nothing here;
 * the look follows from SetData.
 */
#include "SideTab.h"

#include "View.h"

namespace Rivu {
void SideTab::SetData(int32_t newId, const Text &name, bool selected, bool isDue)
{
	id = newId;
	isSelected = selected;
	nameOff->text = nameOn->text = name;
	off->SetActive(!selected);
	on->SetActive(selected);
	// The selected tab never shows the dot, even when it is due.
	dot->SetActive(isDue && !selected);
}

void SideTab::OnClickItem() { EventCenter::Trigger(event, ToArgs(TabPressed{.id = id, .isOpening = !isSelected})); }

REFLECT(SideTab, Component)
{
	FIELDS(event, nameOff, nameOn, off, on, dot);
	METHODS(OnClickItem);
}
}
