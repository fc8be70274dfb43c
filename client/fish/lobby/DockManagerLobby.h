#pragma once

#include "client/ui/Dock.h"

namespace Rivu {
// The side buttons of the lobby.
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
}
