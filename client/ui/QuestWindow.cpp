/*
 * Raises one event when the window is created and its counterpart when it has closed, so the two
 * must stay paired.
 */
#include "QuestWindow.h"

#include "client/core/EventCenter.h"

namespace NS_SLOTS {
void QuestWindow::OnCreate()
{
	WindowBase::OnCreate();
	EventCenter::Trigger("EVT_LOCK_SPIN");
}

void QuestWindow::OnClosed() { EventCenter::Trigger("EVT_UNLOCK_SPIN"); }

REFLECT(QuestWindow, WindowBase) {}
}
