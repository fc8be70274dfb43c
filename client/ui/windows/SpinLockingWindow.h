#pragma once

#include "WindowBase.h"
#include "client/core/Namespaces.h"

namespace NS_SLOTS {
// A window over a machine. The next spin, an automatic one too, waits until all such windows are closed.
class SpinLockingWindow : public WindowBase {
public:
	void OnOpened() final;
};
}
