#include "QuestWindow.h"

#include "client/core/EventCenter.h"

namespace NS_SLOTS {
void QuestWindow::OnCreate()
{
	WindowBase::OnCreate();
	++openWindows;
	EventCenter::Trigger("EVT_LOCK_SPIN");
}

// Spins are free again when no such window is open. A closing one may have opened the next.
void QuestWindow::OnClosed()
{
	if(!--openWindows)
		EventCenter::Trigger("EVT_UNLOCK_SPIN");
}

REFLECT(QuestWindow, WindowBase) {}
}
