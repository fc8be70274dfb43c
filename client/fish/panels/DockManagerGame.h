/*
 * Hides the button slot under the table's menu while that menu is open, and shows it again
 * afterwards.
 */
#pragma once

#include "client/ui/docks/Dock.h"

namespace Rivu {
// The side buttons at a table.
class DockManagerGame : public DockManager {
public:
	void OnShowMenu() { ShowSlotUnderMenu(false); }
	void OnHideMenu() { ShowSlotUnderMenu(true); }

protected:
	void Init() override;
	int FirstSlotOf(Dock::Position column, int emptySlots) const override;

private:
	void ShowSlotUnderMenu(bool isShown);
};
}
