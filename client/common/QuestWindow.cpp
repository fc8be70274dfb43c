#include "QuestWindow.h"

#include "EventCenter.h"

namespace NS_SLOTS {
void QuestWindow::OnCreate()
{
	WindowBase::OnCreate();
	++open;
	EventCenter::Trigger("EVT_LOCK_SPIN");
}

// One may open the next in its last moment.
void QuestWindow::OnDestroy()
{
	WindowBase::OnDestroy();
	if(!--open)
		EventCenter::Trigger("EVT_UNLOCK_SPIN");
}

REFLECT(QuestWindow, WindowBase) {}
}
