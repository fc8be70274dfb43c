// The managers of the fish game's two screens.
#pragma once

#include "Dock.h"

namespace Rivu {
class DockManagerLobby : public DockManager {
public:
	// The open drawer covers the left column.
	void OnShowLeftMenu(Args args);

protected:
	void Init() override;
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
