#pragma once

#include "client/ui/docks/Dock.h"

namespace Rivu {
// The side buttons at a table.
class DockManagerGame : public DockManager {
public:
	void OnShowMenu(Args) { CoverByMenu(true); }
	void OnHideMenu(Args) { CoverByMenu(false); }

protected:
	void Init() override;
	int FirstSlotOf(Dock::Position column, int emptySlots) const override;

private:
	void CoverByMenu(bool on);
};
}
