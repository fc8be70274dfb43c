#pragma once

#include "PerPlayer.h"
#include "Slots.h"
#include "WindowBase.h"

namespace NS_SLOTS {
// What opens over a machine. The next spin, an automatic one too, waits until all of them are closed.
class QuestWindow : public WindowBase {
public:
	void OnCreate() override;
	void OnDestroy() override;

private:
	static inline PerPlayer<int> open = 0;
};
}
