// The managers of the fish game's two screens.
#pragma once

#include "Dock.h"

namespace Rivu {
class DockManagerLobby : public DockManager {
public:
	// The open drawer covers the left column.
	void OnShowLeftMenu(Args args);
	void OnLateFrame() override;

protected:
	void Init() override;

private:
	// Some names take two lines. The air between the buttons of a column is the same everywhere.
	static void SpreadColumn(const List<Ref<Node>> &slots);

	bool isSpreadDue = false;
};

class DockManagerGame : public DockManager {
public:
	void OnShowMenu(Args) { CoverByMenu(true); }
	void OnHideMenu(Args) { CoverByMenu(false); }

protected:
	void Init() override;

private:
	void CoverByMenu(bool on);
};
}
