/*
 * Claims the stage or the middle first, so that WinPanelPlaces::MoveAside already finds the stage
 * taken.
 */
#include "ShowEntry.h"

#include "TableStage.h"
#include "WinPanelPlaces.h"

namespace Rivu {
void ShowEntry::TakeStage(Ref<Node> show)
{
	if(!TableStage::IsFree())
		return;
	TableStage::Enter(show);
	WinPanelPlaces::MoveAside();
}

void ShowEntry::TakeMiddle(Ref<Node> show)
{
	TableStage::EnterMiddle(show);
	WinPanelPlaces::ClearAway();
}
}
