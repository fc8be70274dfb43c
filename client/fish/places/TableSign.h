#pragma once

#include "LiveRefs.h"
#include "client/fish/fishes/GameView.h"

namespace Rivu {
// A panel with a fixed place at the table: fish below it hide for as long as it can be seen. Those that ask WinPanelPlaces or
// PassingPlaces for their places need none.
class TableSign : public Component {
public:
	void OnCreate() override { signs.Add(this); }
	// All that stands over the table now, with the panels of both.
	static std::vector<GameView::Sign> FindAll();

private:
	bool IsSeen() const;

	static inline LiveRefs<TableSign> signs;
};
}
