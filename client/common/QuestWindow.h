#pragma once

#include "client/core/PerPlayer.h"
#include "client/slots/shared/Slots.h"
#include "client/ui/WindowBase.h"

namespace NS_SLOTS {
// A window over a machine. The next spin, an automatic one too, waits until all such windows are closed.
class QuestWindow : public WindowBase {
public:
	void OnCreate() override;
	void OnClosed() override;

private:
	static inline PerPlayer<int> openWindows = 0;
};
}
