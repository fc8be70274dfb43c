#include "QuestWindow.h"

#include "EventCenter.h"

namespace NS_SLOTS {
void QuestWindow::OnCreate()
{
	WindowBase::OnCreate();
	++openWindows;
	EventCenter::Trigger("EVT_LOCK_SPIN");
}

// A closing window may open the next one, so count them.
void QuestWindow::OnClosed()
{
	if(!--openWindows)
		EventCenter::Trigger("EVT_UNLOCK_SPIN");
}

REFLECT(QuestWindow, WindowBase) {}
}
