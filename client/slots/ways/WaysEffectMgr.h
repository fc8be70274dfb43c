#pragma once

#include "client/slots/games/WinEffects.h"

namespace NS_SLOTS {
// Wins on a machine whose scatters shine where they land.
class WaysEffectMgr : public WinEffects {
public:
	void ShowDrop(Ref<ReelSymbol> symbol) override;

	// The light on a landed scatter, for a second: a template of the bundle "spine".
	Text scatter;
};
}
