#pragma once

#include "client/ui/docks/Dock.h"

namespace Rivu {
// The side buttons of the lobby.
class DockManagerLobby : public DockManager {
public:
	// The open drawer covers the left column.
	void OnShowLeftMenu(bool isShown);
	void OnLateFrame() override;

protected:
	void Init() override;

private:
	// Some names take two lines. The air between the buttons of a column is the same everywhere.
	static void SpreadColumn(const SharedList<Ref<Node>> &slots, float height);

	// From the middle of a column's first place to that of its last one, as the template says.
	float leftHeight = 0, rightHeight = 0;
	bool isSpreadDue = false;
};
}
