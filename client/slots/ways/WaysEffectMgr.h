// Wins on a machine whose scatters shine where they land.
#pragma once

#include "WinEffects.h"

namespace NS_SLOTS {
class WaysEffectMgr : public WinEffects {
public:
	void ShowDrop(Ref<ReelSymbol> symbol) override;

	// Rides on it for a second: a template of the machine's bundle "spine".
	Text scatter;
};
}
