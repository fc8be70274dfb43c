#pragma once

#include "SlotMachinesModel.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The hall of the slot machines: the way to the fish tables, all machines beside it, and two frames around them.
class SceneSlotsHall : public Component {
public:
	static constexpr const char *SCENE_SLOTS_HALL = "slots_hall";

	void OnCreate() override;
	void OnStart() override;
	// A button has tried to open a window that does not exist yet.
	void OnPopupMissing(Args);
	void RequestAgain(Args) { RequestHallData(); }
	void OnNextDay(Args);
	// With more coins a machine opens at a higher bet, for which the hall shows the jackpots.
	void OnCoins(Args);
	void RequestMachines();
	// The back key leads to the fish tables.
	void GoBack();

	Ref<Node> topFrame, bottomFrame, effect, entrance, guideImage;

private:
	void RequestHallData();
	void PlayMusic();
};

// The machines, a cell each, in the server's order.
class SceneSlotsHallSpine : public Component {
public:
	void OnStart() override;
	// On a high screen all is a little larger. Without side buttons, all begins at the edge of the screen.
	void OnLayout() override;
	// Each login brings a new list.
	void OnMachines(Args) { ShowMachines(); }

	Ref<ScrollView> slotGames;
	Ref<Node> fishEntrance, lineNode;

private:
	void AlignEnd();
	void ShowMachines();

	// What a machine's cell looks like, apart from its jackpots.
	struct Look {
		Text folder;
		SlotMachine::State state;
		int32_t opensIn, tag;

		bool operator==(const Look &) const = default;
	};

	// The machines on display.
	std::vector<Look> shownMachines;
};
}
