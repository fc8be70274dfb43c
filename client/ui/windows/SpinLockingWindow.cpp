#include "SpinLockingWindow.h"

#include "client/core/EventCenter.h"

namespace NS_SLOTS {
void SpinLockingWindow::OnCreate()
{
	WindowBase::OnCreate();
	EventCenter::Trigger("EVT_LOCK_SPIN");
}

void SpinLockingWindow::OnClosed() { EventCenter::Trigger("EVT_UNLOCK_SPIN"); }

REFLECT(SpinLockingWindow, WindowBase) {}
}
