#pragma once

#include "SlotMachinesModel.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The machines, a cell each, in the server's order.
class SceneSlotsHallSpine : public Component {
public:
	void OnStart() override;
	// On a high screen all is a little larger. Without side buttons, all begins at the edge of the screen.
	void OnLayout() override;
	void ShowMachines();

	Ref<ScrollView> slotGames;
	Ref<Node> fishEntrance, lineNode;

private:
	void AlignEnd();

	// The machines for which the cells were made.
	std::vector<SlotMachine> shownMachines;
};
}
