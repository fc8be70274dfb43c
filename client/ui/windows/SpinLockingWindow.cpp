/*
 * Ties the spin lock to the life of the window's node: OnOpened adds a component that triggers one
 * event when created and the other when destroyed.
 */
#include "SpinLockingWindow.h"

#include "client/core/EventCenter.h"

namespace NS_SLOTS {
namespace {
	class SpinLock : public Component {
	public:
		void OnCreate() override { EventCenter::Trigger("EVT_LOCK_SPIN"); }
		void OnDestroy() override { EventCenter::Trigger("EVT_UNLOCK_SPIN"); }
	};

	REFLECT(SpinLock, Component) {}
}

void SpinLockingWindow::OnOpened() { node->Add<SpinLock>(); }

REFLECT(SpinLockingWindow, WindowBase) {}
}
